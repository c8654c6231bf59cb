import { Component, computed, inject, signal } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { ChangeService } from '@app/core/loading/change.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { Sent } from '@app/models/common/use-case-result';
import { CoursesService } from '@app/services/courses/courses.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ProgrammedLeaveUseCase } from '@app/use-cases/courses/programmed-leave.case';
import { isToday } from 'date-fns';
import { tomorrow } from './leave-rules';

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
  private readonly data = computed(() => this.state()?.dropOutCourseData);

  protected readonly minDate = tomorrow();
  protected readonly limitDate = computed(() => parseDate(this.data()?.limitDate));
  protected readonly canChoose = computed(() => this.limitDate() >= this.minDate);
  protected readonly programmedDay = computed(() =>
    this.datesService.getDateMonthYearNumericFormat(this.data()?.leaveDate ?? ''),
  );
  protected readonly form = computed(() => {
    const programmed = parseDate(this.data()?.leaveDate);
    return new FormGroup({ day: new FormControl(Number.isNaN(programmed.getTime()) ? this.minDate : programmed) });
  });

  /** The page is opened with what it shows. */
  private readonly course = () => this.coursesService.getUserCourse(this.data()!.idCourse);
  private readonly changed = signal(false);
  private readonly goBack = goBackIfShown();

  protected readonly confirm = action(async () => {
    const day = this.form().value.day;
    // Only a day that is programmed already can be today: nothing was changed.
    if (day && isToday(day)) await this.routingService.goToBackPage();
    else if (day && this.form().valid) await this.send((idCourse) => this.programmedLeaveUseCase.setDate(idCourse, day), day);
  }, this.changed);

  protected readonly cancel = action(
    () => this.send((idCourse) => this.programmedLeaveUseCase.removeDate(idCourse), null),
    this.changed,
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('Course programmed leave');
  }

  private async send(request: (idCourse: number) => Promise<Sent>, day: Date | null): Promise<void> {
    const data = this.data();
    if (!data) return;
    const send = () => request(data.idCourse);
    const result = await this.changeService.run({
      request: send,
      look: this.course,
      found: (now) => this.programmedLeaveUseCase.found(now, day),
    });
    if (this.changeService.tell(result, 'action_performed_successfully')) await this.goBack();
  }
}
