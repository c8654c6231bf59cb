import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { CourseListItem } from '@app/models/courses/course-list-item';
import { isForAge } from '@app/models/sessions/calendar/age-limits';
import { MIN_ITEMS_FOR_SEARCH } from '@app/services/bookings/unify-bookings.service';
import { CoursesService } from '@app/services/courses/courses.service';
import type { ViewFormat } from '@app/shared/components/lists/view-format';
import type { CourseFilterInfo } from '@app/shared/popovers/course-filter-info';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { filter, map } from 'rxjs';
import { CourseCardComponent } from './course-card.component';
import { CourseRowComponent } from './course-row.component';

/** The courses of one category, as rows or cards, to search and to filter. */
@Component({
  selector: 'course-list',
  imports: [CourseCardComponent, CourseRowComponent, SharedComponentsModule],
  templateUrl: './course-list.component.html',
  styleUrl: './course-list.component.css',
})
export class CourseListComponent {
  private readonly coursesService = inject(CoursesService);
  private readonly popoverService = inject(PopoverService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly utilitiesService = inject(UtilitiesService);

  readonly idCategory = input.required<number>();
  /** Only those in which the member is, or for which they wait. */
  readonly showInscribedOnly = input(false);
  /** Something else stands above that says enough. */
  readonly hideWhenEmpty = input(false);

  protected readonly MIN_ITEMS_FOR_SEARCH = MIN_ITEMS_FOR_SEARCH;

  protected readonly answer = load({ params: this.idCategory, ask: (id) => this.coursesService.getCoursesAvailable(id) });
  protected readonly courses = computed(() =>
    (this.answer.value() ?? []).filter((course) => !this.showInscribedOnly() || course.isUserInscribedOrOnWaitingList()),
  );
  /** The server has answered, and there are none. */
  readonly isEmpty = computed(() => this.answer.value() !== undefined && this.courses().length === 0);

  protected readonly format = signal<ViewFormat>('list');
  protected readonly text = linkedSignal({ source: this.idCategory, computation: () => '' });
  private readonly isFound = computed(() => this.utilitiesService.searchFor(this.text()));

  /** The popover changes this very record, and tells all lists. */
  private readonly filterRecord: CourseFilterInfo = { openRegistration: false, showOnlyMyAge: false };
  private readonly filterInfo = toSignal(
    this.popoverService.courseInfoSubject.pipe(
      filter((info) => info === this.filterRecord),
      map((info) => ({ ...info })),
    ),
    { initialValue: this.filterRecord },
  );
  protected readonly isFiltered = computed(() => {
    const { openRegistration, selectedVenue, showOnlyMyAge } = this.filterInfo();
    return openRegistration || showOnlyMyAge || !!selectedVenue;
  });
  protected readonly shown = computed(() => this.courses().filter((course) => this.isWanted(course)));

  protected readonly trackBy = ({ id }: CourseListItem): number => id;

  protected openFilter(event: Event): void {
    void this.popoverService.openCourseFilterDialog(event, this.filterRecord);
  }

  protected open({ id }: CourseListItem): void {
    this.routingService.goToCourseDetails(id);
  }

  private isWanted(course: CourseListItem): boolean {
    const { openRegistration, selectedVenue, showOnlyMyAge } = this.filterInfo();
    return (
      this.isFound()(course.name) &&
      (!openRegistration || course.registrationOpen) &&
      (!showOnlyMyAge || isForAge(this.sessionRecords.member()?.age ?? 0, course)) &&
      (!selectedVenue || course.venues.some(({ id }) => id === selectedVenue.id))
    );
  }
}
