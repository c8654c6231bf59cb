import { Component, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { Sent } from '@app/models/common/use-case-result';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CoursesService } from '@app/services/courses/courses.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ProgrammedLeaveUseCase } from '@app/use-cases/courses/programmed-leave.case';
import { isSameDay } from 'date-fns';
import { dropOutData, tomorrow } from './leave-rules';

/** Programmes the member's last day in a running course, changes it or cancels it. */
@Component({
  selector: 'drop-out',
  imports: [SharedComponentsModule],
  templateUrl: './course-drop-out.page.html',
  styleUrl: './course-drop-out.page.css',
})
export class CourseDropOutPage {
  private readonly changeService = inject(ChangeService);
  private readonly coursesService = inject(CoursesService);
  private readonly datesService = inject(DatesService);
  private readonly programmedLeaveUseCase = inject(ProgrammedLeaveUseCase);
  protected readonly routingService = inject(RoutingService);

  private readonly state = pageState('dropOutCourseData');

  /** The browser's buttons lead here too, after the member has changed it elsewhere. */
  protected readonly course = load({
    params: () => this.state()?.dropOutCourseData.idCourse,
    ask: (idCourse) => this.coursesService.getUserCourse(idCourse),
  });
  private readonly data = computed(() => {
    const course = this.course.value();
    return course instanceof CourseUserAttended ? dropOutData(course, centerNow()) : null;
  });

  protected readonly minDate = linkedSignal({ source: this.course.value, computation: () => tomorrow(centerNow()) });
  protected readonly limitDate = computed(() => parseDate(this.data()?.limitDate));
  protected readonly canChoose = computed(() => this.limitDate() >= this.minDate());
  protected readonly programmedDay = computed(() =>
    this.datesService.getDateMonthYearNumericFormat(this.data()?.leaveDate ?? ''),
  );
  /** What the member has chosen stays while the course is loaded again. */
  protected readonly form = linkedSignal<{ idCourse?: number; day: Date }, FormGroup<{ day: FormControl<Date | null> }>>({
    source: () => ({
      idCourse: this.data()?.idCourse,
      day: this.programmedDay() ? parseDate(this.data()!.leaveDate) : this.minDate(),
    }),
    computation: ({ idCourse, day }, previous) => {
      const isChosen = previous?.source.idCourse === idCourse && previous?.value.dirty;
      return isChosen ? previous.value : new FormGroup({ day: new FormControl(day) });
    },
  });

  private readonly goBack = goBackIfShown();

  protected readonly confirm = action(
    async () => {
      const { day } = this.form().value;
      if (!day) return;
      const isUnchanged = isSameDay(day, parseDate(this.data()?.leaveDate));
      // Nothing was changed, and today can't be chosen again.
      if (isUnchanged && isSameDay(day, centerNow())) await this.goBack();
      else await this.send((idCourse) => this.programmedLeaveUseCase.setDate(idCourse, day), day);
    },
    () => this.course,
  );

  protected readonly cancel = action(
    () => this.send((idCourse) => this.programmedLeaveUseCase.removeDate(idCourse), null),
    () => this.course,
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('Course programmed leave');
    effect(() => {
      // There is no last day to choose any more: the page of the course tells how it stands.
      const isOver = this.course.value() !== undefined && !this.data();
      if (isOver && !this.course.busy()) untracked(() => void this.goBack());
    });
  }

  private async send(request: (idCourse: number) => Promise<Sent>, day: Date | null): Promise<void> {
    const { idCourse } = this.state()!.dropOutCourseData;
    const result = await this.course.change(
      () => request(idCourse),
      (now) => this.programmedLeaveUseCase.found(now, day),
    );
    if (this.changeService.tell(result, 'action_performed_successfully')) await this.goBack();
  }
}
