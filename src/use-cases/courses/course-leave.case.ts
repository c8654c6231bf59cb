import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ChangeService } from '@app/core/loading/change.service';
import { FilteredErrorCode } from '@app/core/monitoring/error-filter';
import { readFlag } from '@app/models/common/read';
import { CourseOption } from '@app/models/courses/course-option';
import type { UserCourse } from '@app/services/courses/courses.service';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';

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
  private readonly changeService = inject(ChangeService);

  execute(idCourse: number, type: CourseLeaveType): Promise<Sent> {
    const url =
      type === CourseLeaveType.STANDARD ? this.apiRoutes.getLeaveCourseUrl() : this.apiRoutes.getLeaveWaitingListCourseUrl();
    return this.authService.send(url, (ids) => ({ ...asAuthor(ids), id_course: idCourse }), {
      errors: (code) => (Number(code) === FilteredErrorCode.CANNOT_REFUND_ACTIVITY_TRANSACTION ? 'error.' : ''),
      read: ({ data }) => (readFlag(data?.removed) ? DONE : null),
    });
  }

  /** What the lost answer would have said, told by the course loaded again. A place in it is not what leaves a waiting list. */
  found(now: UserCourse | false): UseCaseResult | null {
    return now === false || now instanceof CourseOption ? DONE : null;
  }

  handleResponse(result: UseCaseResult): void {
    this.changeService.tell(result, 'action_performed_successfully');
  }
}
