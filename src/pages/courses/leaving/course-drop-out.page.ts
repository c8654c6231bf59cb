import { Component, computed, inject, signal } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ProgrammedLeaveUseCase } from '@app/use-cases/courses/programmed-leave.case';
import type { UseCaseResult } from '@app/models/common/use-case-result';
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
  private readonly datesService = inject(DatesService);
  private readonly loaderService = inject(LoaderService);
  private readonly programmedLeaveUseCase = inject(ProgrammedLeaveUseCase);
  private readonly toasterService = inject(ToasterService);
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

  private readonly busy = signal(false);
  private readonly goBack = goBackIfShown();

  protected readonly confirm = action(async () => {
    const day = this.form().value.day;
    // Only a day that is programmed already can be today: nothing was changed.
    if (day && isToday(day)) await this.routingService.goToBackPage();
    else if (day && this.form().valid) await this.send((idCourse) => this.programmedLeaveUseCase.setDate(idCourse, day));
  }, this.busy);

  protected readonly cancel = action(() => this.send((idCourse) => this.programmedLeaveUseCase.removeDate(idCourse)), this.busy);

  constructor() {
    GoogleAnalyticsService.trackRoute('Course programmed leave');
  }

  private async send(request: (idCourse: number) => Promise<UseCaseResult>): Promise<void> {
    const data = this.data();
    if (!data) return;
    const { success, message } = await whileLoading(this.loaderService, () => request(data.idCourse));
    if (message) {
      this.toasterService.showErrorMessage(message, false);
      return;
    }
    if (success === ResponseStatus.SUCCESS) this.toasterService.showSuccessMessage();
    // Without an answer too: the course says which day counts.
    await this.goBack();
  }
}
