import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DatesService } from '@app/core/time/dates.service';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import type { UserCourse } from '@app/services/courses/courses.service';

/** Sets or cancels the day on which the member drops out of a running course. */
@Service()
export class ProgrammedLeaveUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly datesService = inject(DatesService);

  setDate(idCourse: number, day: Date): Promise<Sent> {
    return this.send(idCourse, ApiMethod.PUT, { leaving_course_date: this.datesService.getDateMonthYearNumericFormat(day) });
  }

  removeDate(idCourse: number): Promise<Sent> {
    return this.send(idCourse, ApiMethod.DELETE);
  }

  /**
   * What the lost answer would have said, told by the course loaded again. Null as `day`: the member stays.
   */
  found(now: UserCourse | false, day: Date | null): UseCaseResult | null {
    if (!(now instanceof CourseUserAttended)) return null;
    const dayOf = (date: Date | string | null) => this.datesService.getDateMonthYearNumericFormat(date ?? '');
    return dayOf(now.currentLeaveProgrammedDate) === dayOf(day) ? DONE : null;
  }

  private send(idCourse: number, method: ApiMethod, params: Record<string, string> = {}): Promise<Sent> {
    return this.authService.send(
      ({ idUser }) => this.apiRoutes.getProgrammedLeaveCourseUrl(idCourse, idUser),
      // This endpoint has its own name for the member.
      (ids) => ({ ...asAuthor(ids), id_user: undefined, user_id: ids.idUser, ...params }),
      { method, read: ({ success }) => (success === true ? DONE : null) },
    );
  }
}
