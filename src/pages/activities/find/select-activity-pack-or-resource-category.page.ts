import {
  afterNextRender,
  Component,
  computed,
  effect,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
  afterRenderEffect,
  ElementRef,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { onGoBack } from '@app/core/device/on-go-back';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { focusTitle } from '@app/core/navigation/page-focus';
import { RoutingService } from '@app/core/navigation/routing.service';
import { stepsInHistory } from '@app/core/navigation/steps-in-history';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { AppModule } from '@app/models/center/app-data';
import { parseDate } from '@app/models/common/parse-date';
import type { ResourceScheduleDuration } from '@app/models/resources/resource-schedule';
import type { ActivityCategory } from '@app/models/sessions/categories/activity-category';
import { BookingCategoryType } from '@app/models/sessions/categories/booking-category-type';
import { CategoryDefaultView } from '@app/models/sessions/categories/category-default-view';
import type { CourseCategory } from '@app/models/sessions/categories/course-category';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { ResourceScheduleComponent } from '@app/pages/resources/schedule/resource-schedule.component';
import { BookingCategoriesService, onlyAvailableOnline } from '@app/services/bookings/booking-categories.service';
import { type PackCategory, PacksService } from '@app/services/packs/packs.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { isSameDay, max, startOfDay } from 'date-fns';
import { firstValueFrom, map } from 'rxjs';
import { CourseCategoryListComponent } from '../../courses/catalogue/course-category-list.component';
import { parentOf, stepsToTop } from '../../courses/catalogue/parent-category';
import { PackCategoryComponent } from '../../packs/list/pack-category.component';
import { ActivityDailySessionsComponent } from './activity-daily-sessions.component';
import { ActivityMonthSessionsComponent } from './month/activity-month-sessions.component';
import { SelectCategoryListComponent } from './select-category-list.component';

export type BookableCategory = ActivityCategory | ResourceCategory | PackCategory;

enum CategoriesToShow {
  RESOURCES_AND_ACTIVITIES = 0,
  COURSE = 1,
}

const BROWSER_TITLES: Readonly<Record<string, string>> = {
  day: 'mactivities.select_activity',
  month: 'mactivities.select_activity',
  resource: 'select_schedule',
  pack: 'select_pack',
};

/** Where a new booking starts: the centre's categories, and in place of them the one that was opened. */
@Component({
  selector: 'app-select-activity-pack-or-resource-category',
  imports: [
    ActivityDailySessionsComponent,
    ActivityMonthSessionsComponent,
    CourseCategoryListComponent,
    PackCategoryComponent,
    ResourceScheduleComponent,
    SelectCategoryListComponent,
    SharedComponentsModule,
  ],
  templateUrl: './select-activity-pack-or-resource-category.page.html',
  styleUrl: './find.page.css',
})
export class SelectActivityPackOrResourceCategoryPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly bookingCategoriesService = inject(BookingCategoriesService);
  private readonly datesService = inject(DatesService);
  private readonly injector = inject(Injector);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly packsService = inject(PacksService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  private readonly content = viewChild.required(IonContent);

  protected readonly categories = load({ ask: () => this.loadCategories() });
  protected readonly packs = load({ ask: () => this.packsService.getPackCategories() });
  protected readonly bookable = computed((): BookableCategory[] => [
    ...(this.categories.value()?.bookable ?? []),
    ...(this.packs.value() ?? []),
  ]);
  protected readonly courses = computed(() => this.categories.value()?.courses ?? []);

  private readonly hasOnlyCourses = computed(() => this.courses().length > 0 && this.bookable().length === 0);
  private readonly hasOneCategory = computed(
    () => this.categories.value() && this.packs.value() && this.bookable().length + this.courses().length === 1,
  );

  protected readonly selectedTab = linkedSignal<CategoriesToShow>(() =>
    this.hasOnlyCourses() ? CategoriesToShow.COURSE : CategoriesToShow.RESOURCES_AND_ACTIVITIES,
  );
  protected readonly tabs = computed(() => {
    const [bookings, courses] = ['bookings', 'course_registrations'].map((key) => this.translateService.translate(key)());
    return [
      { id: CategoriesToShow.RESOURCES_AND_ACTIVITIES, text: bookings },
      { id: CategoriesToShow.COURSE, text: courses },
    ];
  });

  private readonly chosen = signal<BookableCategory | null>(null);
  private placeInCategories = 0;
  /** A centre with a single category opens it at once. */
  protected readonly opened = computed(() => this.chosen() ?? (this.hasOneCategory() ? (this.bookable()[0] ?? null) : null));
  protected readonly openedResource = computed(() => (this.view() === 'resource' ? (this.opened() as ResourceCategory) : null));
  protected readonly openedPack = computed(() => (this.view() === 'pack' ? (this.opened() as PackCategory) : null));
  protected readonly selectedCourseCategory = signal<CourseCategory | null>(null);

  protected readonly view = computed(() => {
    const category = this.opened();
    if (!category) return this.selectedTab() === CategoriesToShow.COURSE ? 'courses' : 'categories';
    if (category.type !== BookingCategoryType.ACTIVITY) return category.type;
    return (category as ActivityCategory).defaultView === CategoryDefaultView.MONTHLY ? 'month' : 'day';
  });

  protected readonly today = computed(() => startOfDay(centerNow()), { equal: isSameDay });
  /** Stays while the page lives, also when another category is opened, until it is over. */
  protected readonly selectedDate = linkedSignal<Date, Date>({
    source: this.today,
    computation: (today, previous) => max([today, previous?.value ?? today]),
  });
  protected readonly selectedDuration = signal<ResourceScheduleDuration | undefined>(undefined);
  protected readonly maxDate = toSignal(this.readLastVisibleDay());

  constructor() {
    GoogleAnalyticsService.trackRoute('Select category');
    effect(() => this.nameBrowserTab());
    const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The category that was tapped is gone.
    afterRenderEffect(() => {
      if (this.chosen() ?? this.selectedCourseCategory()) focusTitle(page);
    });
    onGoBack(() => this.goBack());
    stepsInHistory(
      computed(() => (this.chosen() ? 1 : stepsToTop(this.selectedCourseCategory(), this.courses()))),
      () => this.goBack(),
    );
  }

  ionViewDidEnter(): void {
    this.nameBrowserTab();
  }

  protected goToSelectedCategory(category: BookableCategory): void {
    void this.open(category);
  }

  protected changeTab(tab: CategoriesToShow): void {
    this.selectedTab.set(tab);
    this.selectedCourseCategory.set(null);
  }

  protected goBack(): void {
    const courseCategory = this.selectedCourseCategory();
    if (courseCategory) this.selectedCourseCategory.set(parentOf(courseCategory, this.courses()));
    else if (this.chosen()) void this.open(null);
    else this.routingService.goToDashboard();
  }

  /** A category opens at its top, and the list of them where it was left. */
  private async open(category: BookableCategory | null): Promise<void> {
    const area = await this.content().getScrollElement();
    const place = category ? 0 : this.placeInCategories;
    if (category) this.placeInCategories = area.scrollTop;
    this.chosen.set(category);
    afterNextRender({ write: () => (area.scrollTop = place) }, { injector: this.injector });
  }

  private nameBrowserTab(): void {
    this.utilitiesService.setBrowserTitle(BROWSER_TITLES[this.view()] ?? 'select_category');
  }

  private async loadCategories() {
    const [center, categories] = await Promise.all([
      firstValueFrom(this.applicationService.getApplicationData()),
      this.bookingCategoriesService.getAll(),
    ]);
    if (!categories) return null;
    const { activities, resources, courses } = categories;
    const bookable = [...onlyAvailableOnline(activities), ...onlyAvailableOnline(resources)];
    return { bookable, courses: center?.hasModule(AppModule.COURSES) ? onlyAvailableOnline(courses) : [] };
  }

  private readLastVisibleDay() {
    const last = parseDate(this.loggedSessionService.getMyDetails().furthestVisibleTimestamp);
    return this.datesService
      .parseDateInCenterTimeToDeviceTime(last)
      .pipe(map((date) => (Number.isNaN(date.getTime()) ? undefined : startOfDay(date))));
  }
}
