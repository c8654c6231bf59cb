import { Component, computed, inject, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { stepsInHistory } from '@app/core/navigation/steps-in-history';
import { ApplicationService } from '@app/core/session/application.service';
import { AppModule } from '@app/models/center/app-data';
import type { CourseCategory } from '@app/models/sessions/categories/course-category';
import { BookingCategoriesService, onlyAvailableOnline } from '@app/services/bookings/booking-categories.service';
import { PacksService } from '@app/services/packs/packs.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { CourseCategoryListComponent } from '../../courses/catalogue/course-category-list.component';
import { parentOf, stepsToTop } from '../../courses/catalogue/parent-category';
import { ActivityMonthSessionsComponent } from './month/activity-month-sessions.component';

enum CategoriesTypeToShow {
  ACTIVITIES = 0,
  COURSES = 1,
}

/** All classes in one list, for centres that don't sort them by category. */
@Component({
  selector: 'app-select-activity',
  imports: [ActivityMonthSessionsComponent, CourseCategoryListComponent, SharedComponentsModule],
  template: `
    <custom-header
      [backButtonCustomFunctionality]="true"
      [titleText]="selectedCourseCategory()?.name ?? ((isOnCourses() ? 'courses' : 'booking') | translate)"
      (backButtonClick)="goBack()"
    />
    <ion-content>
      <load-state failure="load_failed.categories" shape="low_cards" [of]="[center, categories, packs]">
        @if (courseCategories().length) {
          <custom-segment [segmentButtonItems]="tabs()" [selectedTab]="selectedTab()" (selectedTabChange)="tabChange($event!)" />
        }
        @if (isOnCourses()) {
          <course-category-list [categories]="courseCategories()" [(selectedParentCategory)]="selectedCourseCategory" />
        } @else {
          <activity-month-sessions />
        }
      </load-state>
    </ion-content>
  `,
  styleUrl: './find.page.css',
})
export class SelectActivityPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly bookingCategoriesService = inject(BookingCategoriesService);
  private readonly packsService = inject(PacksService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  protected readonly center = load({ ask: () => this.applicationService.getApplicationData() });
  protected readonly categories = load({ ask: () => this.bookingCategoriesService.getAll() });
  protected readonly packs = load({ ask: () => this.packsService.getPackCategories() });
  /** Where there are courts or packs, the page of all categories has the courses. */
  protected readonly courseCategories = computed(() => {
    const [categories, packs] = [this.categories.value(), this.packs.value()];
    const isOnlyEntry = categories && !onlyAvailableOnline(categories.resources).length && packs?.length === 0;
    return isOnlyEntry && this.center.value()?.hasModule(AppModule.COURSES) ? onlyAvailableOnline(categories.courses) : [];
  });
  protected readonly tabs = computed(() => {
    const [activities, courses] = ['activity_events', 'course_registrations'].map((key) =>
      this.translateService.translate(key)(),
    );
    return [
      { id: CategoriesTypeToShow.ACTIVITIES, text: activities },
      { id: CategoriesTypeToShow.COURSES, text: courses },
    ];
  });
  protected readonly selectedTab = signal(CategoriesTypeToShow.ACTIVITIES);
  protected readonly isOnCourses = computed(() => this.selectedTab() === CategoriesTypeToShow.COURSES);
  protected readonly selectedCourseCategory = signal<CourseCategory | null>(null);

  constructor() {
    GoogleAnalyticsService.trackRoute('Select activity or course');
    stepsInHistory(
      computed(() => stepsToTop(this.selectedCourseCategory(), this.courseCategories())),
      () => this.goBack(),
    );
  }

  protected tabChange(tab: CategoriesTypeToShow): void {
    this.selectedTab.set(tab);
    this.selectedCourseCategory.set(null);
  }

  protected goBack(): void {
    const category = this.selectedCourseCategory();
    if (category) this.selectedCourseCategory.set(parentOf(category, this.courseCategories()));
    else void this.routingService.goToBackPage();
  }
}
