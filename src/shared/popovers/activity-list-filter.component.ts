/*
 * Loads what can be chosen, then lets the user narrow a list of activities by age, venue, category
 * and language. The choices are merged into the record that the opener passed in, and that same
 * record is published through PopoverService, so opener and popover share one state. Nothing is
 * copied back on closing, because the record is already up to date.
 */
import { CdkTrapFocus } from '@angular/cdk/a11y';
import { Component, inject, Injector, input, type OnInit, signal } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { LanguageService } from '@app/core/language/language.service';
import type { Language, LanguageId } from '@app/models/center/language';
import type { ActivityCategory } from '@app/models/sessions/categories/activity-category';
import type { Venue } from '@app/models/sessions/calendar/venue';
import { CustomSpinnerComponent } from '../components/controls/custom-spinner.component';
import { TextToggleComponent } from '../components/lists/text-toggle.component';
import { CenterPlaces } from '../pipes/bookings/center-places.service';
import type { ActivityFilterInfo } from './activity-filter-info';
import { FilterSelectComponent } from './filter-select.component';
import { LanguageIdValuesPipe } from './language-id-values.pipe';
import { PopoverService } from './popover.service';
import { SelectedLanguagesTextPipe } from './selected-languages-text.pipe';

/**
 * What the selects can offer, set in one go once all of it has loaded.
 */
interface Offer {
  /** Null without an answer. */
  venues: Venue[] | null;
  /**
   * Stays empty when the opener turned categories off.
   */
  categories: ActivityCategory[];
  languages: Language[];
}

/** Filters the list of activities of the page that opened it. */
@Component({
  selector: 'activity-list-filter',
  imports: [
    CustomSpinnerComponent,
    FilterSelectComponent,
    IonSelect,
    IonSelectOption,
    LanguageIdValuesPipe,
    SelectedLanguagesTextPipe,
    TextToggleComponent,
    TranslatePipe,
  ],
  templateUrl: './activity-list-filter.component.html',
  styleUrls: ['../forms/form-row.css', './filter.css'],
  // Ionic's own focus trap skips its checkboxes and toggles.
  hostDirectives: [CdkTrapFocus],
})
export class ActivityListFilterComponent implements OnInit {
  /**
   * Written to in place by change, so the opener must pass its own record and not a copy.
   */
  readonly activityFilterInfo = input.required<ActivityFilterInfo>();
  readonly showCategories = input(true);
  /** The languages that occur in the list. */
  readonly languageIds = input<LanguageId[]>([]);

  private readonly centerPlaces = inject(CenterPlaces);
  /**
   * Kept because the categories service is looked up after an await, when inject() can no longer
   * be called.
   */
  private readonly injector = inject(Injector);
  private readonly languageService = inject(LanguageService);
  private readonly popoverService = inject(PopoverService);
  private readonly translateService = inject(TranslateService);

  /**
   * Null until the three loads are done.
   */
  protected readonly offer = signal<Offer | null>(null);

  async ngOnInit(): Promise<void> {
    // The loads run side by side, and firstValueFrom takes the first answer of each stream. If one
    // of them fails, the offer stays null.
    const [venues, languages, categories] = await Promise.all([
      firstValueFrom(this.centerPlaces.getVenues()),
      firstValueFrom(this.languageService.getLanguages()),
      this.showCategories() ? this.loadCategories() : [],
    ]);
    // Keeps the order of LanguageService, not that of languageIds, and ignores ids it does not
    // know: with Spanish, English and French known, the ids English, Spanish and 99 offer Spanish,
    // then English.
    const offered = languages.filter(({ id }) => this.languageIds().includes(id));
    // The languages are spread into new objects, so that the translated name does not overwrite
    // the key in the service's own objects.
    this.offer.set({
      venues,
      categories,
      languages: offered.map((language) => ({ ...language, name: this.translateService.instant(language.name) })),
    });
  }

  /**
   * Object.assign returns the record it has changed, so subscribers receive the opener's own
   * object. A key given as undefined clears that choice, while a key left out keeps it.
   */
  protected change(changes: Partial<ActivityFilterInfo>): void {
    this.popoverService.activityInfoSubject.next(Object.assign(this.activityFilterInfo(), changes));
  }

  /**
   * Needs a loaded offer. Filtering the offer puts the selection in the offered order, whatever
   * the order of the ids.
   */
  protected chooseLanguages(ids: LanguageId[]): void {
    this.change({ selectedLanguages: this.offer()!.languages.filter(({ id }) => ids.includes(id)) });
  }

  /**
   * Imports the service on demand, so its code is not fetched for a list without categories.
   */
  private async loadCategories(): Promise<ActivityCategory[]> {
    const { BookingCategoriesService } = await import('@app/services/bookings/booking-categories.service');
    return this.injector.get(BookingCategoriesService).getActivityCategories();
  }
}
