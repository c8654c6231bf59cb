import { afterRenderEffect, Component, computed, ElementRef, inject, linkedSignal } from '@angular/core';
import { onGoBack } from '@app/core/device/on-go-back';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { focusTitle } from '@app/core/navigation/page-focus';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { stepsInHistory } from '@app/core/navigation/steps-in-history';
import { CoursesService } from '@app/services/courses/courses.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { CourseCategoryListComponent } from './course-category-list.component';
import { parentOf, stepsToTop } from './parent-category';

/** The courses in which the member is, or for which they wait, by category. */
@Component({
  selector: 'app-user-courses',
  imports: [CourseCategoryListComponent, SharedComponentsModule],
  template: `
    <custom-header
      [backButtonCustomFunctionality]="true"
      [titleText]="selected()?.name ?? ('course_categories' | translate)"
      (backButtonClick)="goBack()"
    />
    <ion-content>
      <load-state failure="load_failed.categories" shape="low_cards" [of]="categories">
        <course-category-list
          [categories]="categories.value() ?? []"
          [selectedParentCategory]="selected()"
          [showInscribedOnly]="true"
          (selectedParentCategoryChange)="selectedId.set($event?.id ?? null)"
        />
      </load-state>
    </ion-content>
  `,
  styles: `
    @media (min-width: 1024px) {
      :host {
        --column-width: 64rem;
      }
    }
  `,
})
export class UserCoursesPage {
  private readonly coursesService = inject(CoursesService);
  private readonly routingService = inject(RoutingService);

  /** Null opens the top of the tree. */
  private readonly state = pageState('idCategory');

  protected readonly categories = load({ ask: () => this.coursesService.getCourseCategories(true) });
  protected readonly selectedId = linkedSignal(() => this.state()?.idCategory ?? null);
  protected readonly selected = computed(() => this.categories.value()?.find(({ id }) => id === this.selectedId()) ?? null);

  constructor() {
    GoogleAnalyticsService.trackRoute('Courses');
    onGoBack(() => this.goBack());
    stepsInHistory(
      computed(() => stepsToTop(this.selected(), this.categories.value() ?? [])),
      () => this.goBack(),
    );
    const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The category that was tapped is gone.
    afterRenderEffect(() => {
      if (this.selectedId() !== null) focusTitle(page);
    });
  }

  protected goBack(): void {
    const category = this.selected();
    if (category) this.selectedId.set(parentOf(category, this.categories.value() ?? [])?.id ?? null);
    else this.routingService.goToMyProfile();
  }
}
