import { Component, computed, inject, input, linkedSignal, model, viewChild } from '@angular/core';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { CourseCategory } from '@app/models/sessions/categories/course-category';
import { MIN_ITEMS_FOR_SEARCH } from '@app/services/bookings/unify-bookings.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { CourseListComponent } from './course-list.component';

/** A walk through the tree of course categories, down to their courses. Its host climbs back: see `parentOf`. */
@Component({
  selector: 'course-category-list',
  imports: [CourseListComponent, SharedComponentsModule],
  template: `
    @if (level().length >= MIN_ITEMS_FOR_SEARCH) {
      <search-row
        paddingHorizontal="none"
        paddingVertical="large"
        [filterValue]="text()"
        [valuesToSearch]="[]"
        (filterValueChange)="text.set($event)"
      />
    }
    @if (shown().length) {
      <div class="cards">
        @for (category of shown(); track category.id) {
          <icon-card [customIconClass]="category.image" [text]="category.name" (click)="selectedParentCategory.set(category)" />
        }
      </div>
    }
    @if (selectedParentCategory(); as category) {
      <course-list [hideWhenEmpty]="level().length > 0" [idCategory]="category.id" [showInscribedOnly]="showInscribedOnly()" />
    }
    @if (isEmpty()) {
      <empty-view iconName="fa-address-book" [text]="'noAvailableCourseCategories' | translate" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-5);
      padding: var(--space-2) var(--space-4) var(--space-6);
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
export class CourseCategoryListComponent {
  readonly categories = input.required<readonly CourseCategory[]>();
  /** Null is the top of the tree. */
  readonly selectedParentCategory = model<CourseCategory | null>(null);
  /** Only the courses in which the member is, or for which they wait. */
  readonly showInscribedOnly = input(false);

  private readonly utilitiesService = inject(UtilitiesService);
  private readonly courseList = viewChild(CourseListComponent);

  protected readonly MIN_ITEMS_FOR_SEARCH = MIN_ITEMS_FOR_SEARCH;

  private readonly selectedId = computed(() => this.selectedParentCategory()?.id ?? null);
  protected readonly level = computed(() =>
    this.categories()
      .filter(({ parentCategoryId }) => parentCategoryId === this.selectedId())
      .sort((one, other) => one.name.localeCompare(other.name, undefined, { numeric: true })),
  );
  /** Each level begins without a search. */
  protected readonly text = linkedSignal({ source: this.selectedId, computation: () => '' });
  protected readonly shown = computed(() => {
    const isFound = this.utilitiesService.searchFor(this.text());
    return this.level().filter(({ name }) => isFound(name));
  });
  protected readonly isEmpty = computed(() => {
    if (this.shown().length) return false;
    return this.selectedId() === null || (this.level().length > 0 && this.courseList()?.isEmpty() === true);
  });
}
