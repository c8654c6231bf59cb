import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readFlag } from '@app/models/common/read';
import { replyError } from '@app/models/common/reply-error';
import { firstValueFrom } from 'rxjs';
import type { UseCaseResult } from '../use-case-result';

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
  private readonly toasterService = inject(ToasterService);

  /** Without an answer the place may be gone all the same: load the course again. */
  async execute(idCourse: number, type: CourseLeaveType): Promise<UseCaseResult> {
    const url =
      type === CourseLeaveType.STANDARD ? this.apiRoutes.getLeaveCourseUrl() : this.apiRoutes.getLeaveWaitingListCourseUrl();
    const reply = await firstValueFrom(this.authService.callAsMember(url, (ids) => ({ ...asAuthor(ids), id_course: idCourse })));
    const isRemoved = reply !== null && !replyError(reply) && readFlag(reply['data']?.removed);
    return { success: isRemoved ? ResponseStatus.SUCCESS : ResponseStatus.API_ERROR };
  }

  handleResponse({ success }: UseCaseResult): void {
    if (success === ResponseStatus.SUCCESS) this.toasterService.showSuccessMessage();
    else if (success === ResponseStatus.API_ERROR) this.toasterService.showErrorMessage();
  }
}
