import { Component, computed, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import type { ColorClass } from '@app/models/common/enumerations';
import { instanceOrNull } from '@app/models/common/instance-or-null';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import type { UserCourse } from '@app/services/courses/courses.service';
import { VenuesService } from '@app/services/venues/venues.service';
import type { OccupancyData } from '@app/shared/pipes/bookings/occupancy-data';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { from } from 'rxjs';
import { type CourseAction, CourseBookingAction } from './course-actions';

/** What, when, how full and where; its button opens all that can be done, by name. */
@Component({
  selector: 'course-details',
  imports: [SharedComponentsModule],
  templateUrl: './course-details.component.html',
  styles: ':host { display: contents }',
})
export class CourseDetailsComponent {
  private readonly datesService = inject(DatesService);

  readonly course = input.required<UserCourse>();
  readonly actions = input.required<CourseAction[]>();

  readonly selectedAction = output<CourseBookingAction>();

  protected readonly menu = computed(() => this.actions().filter(({ id }) => id !== CourseBookingAction.GO_HOME));
  protected readonly attended = computed(() => instanceOrNull(this.course(), CourseUserAttended));
  protected readonly waiting = computed(() => instanceOrNull(this.course(), CourseUserOnWaitingList));
  private readonly option = computed(() => instanceOrNull(this.course(), CourseOption));

  protected readonly hasSeveralVenues = toSignal(from(inject(VenuesService).centerHasMultipleVenues()));
  protected readonly dates = computed(() => this.writePeriod(this.course().startDate, this.course().endDate));
  protected readonly inscriptionPeriod = computed(() =>
    this.writePeriod(this.course().inscriptionStartTimestamp, this.course().inscriptionEndTimestamp),
  );
  protected readonly leavingDay = computed(() => {
    const date = this.attended()?.currentLeaveProgrammedDate;
    return date ? this.datesService.getDateMonthYearOrDayName(this.datesService.parseToDate(date)) : '';
  });
  protected readonly occupancy = computed<OccupancyData>(() => {
    const course = this.course();
    return {
      attending: this.attended() !== null,
      onWaitingList: this.waiting() !== null,
      isOnDraw: this.waiting() !== null && this.waiting()!.isOnDraw && this.waiting()!.isDrawPending,
      allowShowAttendance: ApplicationService.center()?.allowShowAttendance ?? false,
      nInscribed: course.nInscribed,
      nCapacity: course.capacity,
      nInscribedWaitingList: course.waitingListNInscribed,
      nCapacityWaitingList: course.waitingListCapacity,
    };
  });
  protected readonly occupancyColor = computed<ColorClass>(() => {
    if (this.waiting() || this.option()?.canJoinToWaitingList()) return 'yellow__color';
    return this.option()?.joinError ? 'error__color' : 'green__color';
  });

  /** No line begins with the hyphen. */
  private writePeriod(...dates: string[]): string {
    const texts = dates.map((date) => this.datesService.getFormattedDateWithYear(this.datesService.parseToDate(date)));
    return texts.every(Boolean) ? texts.join('\u00a0- ') : '-';
  }
}
