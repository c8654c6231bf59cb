import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readFlag } from '@app/models/common/read';
import { replyError } from '@app/models/common/reply-error';
import { CourseOption } from '@app/models/courses/course-option';
import type { UserCourse } from '@app/services/courses/courses.service';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';

export enum CourseLeaveType {
  STANDARD = 1,
  FROM_WAITING_LIST = 2,
  FROM_DRAW_LIST = 3,
}

/** Gives up the member's place in a course, on its waiting list or in its draw. */
@Service()
export class CourseLeaveUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly toasterService = inject(ToasterService);

  /** Without an answer the place may be gone all the same: load the course again. */
  async execute(idCourse: number, type: CourseLeaveType): Promise<UseCaseResult> {
    const url =
      type === CourseLeaveType.STANDARD ? this.apiRoutes.getLeaveCourseUrl() : this.apiRoutes.getLeaveWaitingListCourseUrl();
    const reply = await firstValueFrom(
      this.authService.changeAsMember(url, (ids) => ({ ...asAuthor(ids), id_course: idCourse })),
    );
    if (!reply) return NO_ANSWER;
    const error = replyError(reply);
    if (!error && readFlag(reply['data']?.removed)) return { success: ResponseStatus.SUCCESS };
    return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getGeneralText(error) };
  }

  /** What the lost answer would have said, told by the course loaded again. A place in it is not what leaves a waiting list. */
  found(now: UserCourse | false): UseCaseResult | null {
    return now === false || now instanceof CourseOption ? { success: ResponseStatus.SUCCESS } : null;
  }

  handleResponse({ message, success }: UseCaseResult): void {
    if (success === ResponseStatus.SUCCESS) this.toasterService.showSuccessMessage();
    else if (success === ResponseStatus.API_ERROR && message) this.toasterService.showErrorMessage(message, false);
  }
}
