/*
 * Lists the exercises, to be searched by name and narrowed by category. The categories are ticked
 * in a popover, whose answer does not come back to the caller but through a subject of the popover
 * service; from there it goes into `checkedItemIds`, and `shown` is worked out anew. The list
 * component does the searching, on the rows that the categories leave.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { onPageReturn } from '@app/core/navigation/page-is-shown';
import { RoutingService } from '@app/core/navigation/routing.service';
import { RecordsService } from '@app/services/records/records.service';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { RecordListComponent } from './record-list.component';

/** The exercises of the centre, those with results first. */
@Component({
  selector: 'app-user-exercises',
  imports: [RecordListComponent, SharedComponentsModule],
  template: `
    <custom-header [titleText]="'exercises' | translate" />
    <ion-content>
      <record-list
        emptyIcon="fa-dumbbell"
        [emptyText]="'noExercise' | translate"
        [hasSearch]="!!exercises.value()?.length"
        [of]="exercises"
        [rows]="shown()"
        (chosen)="routingService.goToExerciseDetails($event)"
      >
        @if (categories.value()?.length) {
          <button
            type="button"
            class="filter"
            [attr.aria-label]="'filter_exercises' | translate"
            [class.active]="checkedItemIds().length"
            (click)="openCategoriesFilter($event)"
          >
            <i class="far fa-filter" aria-hidden="true"></i>
          </button>
        }
      </record-list>
    </ion-content>
  `,
  styleUrl: './exercises.page.css',
})
export class ExercisesPage {
  private readonly popoverService = inject(PopoverService);
  private readonly recordsService = inject(RecordsService);
  protected readonly routingService = inject(RoutingService);

  protected readonly exercises = load({ ask: () => this.recordsService.getExercises() });
  protected readonly categories = load({ ask: () => this.recordsService.getExerciseCategories() });

  /**
   * Empty means no filter, not an empty result.
   */
  protected readonly checkedItemIds = signal<readonly string[]>([]);
  /**
   * Ids are compared in lower case, as they can differ in it: a ticked "legs" finds an exercise of
   * category "Legs". The template bases `hasSearch` on all the exercises and not on these, or else
   * a filter that leaves none would take its own button away.
   */
  protected readonly shown = computed(() => {
    const checked = this.checkedItemIds().map((id) => id.toLowerCase());
    const exercises = this.exercises.value() ?? [];
    return checked.length ? exercises.filter(({ idCategory }) => checked.includes(idCategory.toLowerCase())) : exercises;
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Exercises');
    // The search text is cleared by the list itself; the ticked categories belong to this page.
    onPageReturn(() => this.checkedItemIds.set([]));
    // The subject belongs to the service and can outlive the page, so the subscription has to end
    // with it. Without an argument `takeUntilDestroyed` works only in an injection context, such
    // as this constructor.
    this.popoverService.checkedItemStringIdsSubject
      .pipe(takeUntilDestroyed())
      .subscribe((ids) => this.checkedItemIds.set([...ids]));
  }

  protected async openCategoriesFilter(event: Event): Promise<void> {
    // The button that leads here is rendered only while there are categories, hence the `!`.
    const items = this.categories.value()!.map(({ id, category }) => ({ id, actionName: category }));
    // The ticked ids go in as a copy, so the popover opens with the current choice but does not
    // hold the signal's own array.
    const popover = await this.popoverService.createCheckBoxActionList(event, items, [], [...this.checkedItemIds()], true);
    await popover.present();
  }
}
