import { Component, computed, inject, input, output, signal } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { AppModule } from '@app/models/center/app-data';
import { BookingCategoryType } from '@app/models/sessions/categories/booking-category-type';
import { MIN_ITEMS_FOR_SEARCH } from '@app/services/bookings/unify-bookings.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import type { BookableCategory } from './select-activity-pack-or-resource-category.page';

const CATEGORY_PICTURES = '/assets/categories/';

/** The categories by name. Some centres show their activities as a single one. */
@Component({
  selector: 'select-category-list',
  imports: [SharedComponentsModule],
  template: `
    @if (sorted().length > MIN_ITEMS_FOR_SEARCH) {
      <search-row
        paddingHorizontal="none"
        paddingVertical="large"
        [filterValue]="text()"
        [valuesToSearch]="[]"
        (filterValueChange)="text.set($event)"
      />
    }
    <div class="cards">
      @if (showSingleCategoryActivities()) {
        <icon-card [text]="activities()" (click)="routingService.goToActivitySessionsOnSingleCategory()" />
      }
      @for (category of filtered(); track category.type + category.id) {
        <icon-card
          [customIconClass]="isResource(category) ? '' : category.image"
          [imageUrl]="isResource(category) ? CATEGORY_PICTURES + category.image : ''"
          [text]="category.name"
          (click)="selectedCategory.emit(category)"
        />
      }
    </div>
    @if (!filtered().length && !showSingleCategoryActivities()) {
      <empty-view iconName="fa-address-book" [text]="'noAvailableCategories' | translate" />
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 0 var(--space-4) var(--space-6);
    }

    .cards {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    @media (min-width: 1024px) {
      .cards {
        grid-template-columns: repeat(2, minmax(0, 1fr));
      }
    }
  `,
})
export class SelectCategoryListComponent {
  readonly categories = input.required<BookableCategory[]>();
  readonly selectedCategory = output<BookableCategory>();

  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);
  protected readonly routingService = inject(RoutingService);

  protected readonly text = signal('');
  protected readonly activities = this.translateService.translate('activities');
  private readonly isFound = computed(() => this.utilitiesService.searchFor(this.text()));
  private readonly hasSingleActivityCategory = computed(() => {
    const center = ApplicationService.center();
    return center !== null && center.showActivitiesOnSingleCategory && center.hasModule(AppModule.ACTIVITIES);
  });
  protected readonly sorted = computed(() =>
    this.categories()
      .filter(({ type }) => !this.hasSingleActivityCategory() || type !== BookingCategoryType.ACTIVITY)
      .sort((one, other) => one.name.localeCompare(other.name, undefined, { numeric: true })),
  );
  protected readonly filtered = computed(() => this.sorted().filter(({ name }) => this.isFound()(name)));
  protected readonly showSingleCategoryActivities = computed(
    () => this.hasSingleActivityCategory() && this.isFound()(this.activities()),
  );

  protected readonly CATEGORY_PICTURES = CATEGORY_PICTURES;
  protected readonly MIN_ITEMS_FOR_SEARCH = MIN_ITEMS_FOR_SEARCH;

  protected isResource({ type }: BookableCategory): boolean {
    return type === BookingCategoryType.RESOURCE;
  }
}
