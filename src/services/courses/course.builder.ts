import { inject, Service } from '@angular/core';
import { SortService } from '@app/core/time/sort.service';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { CourseInscriptionStatus } from '@app/models/courses/course-inscription-status';
import { CourseListItem } from '@app/models/courses/course-list-item';
import { readAge } from '@app/models/sessions/calendar/age-limits';

/** Turns the reply with a category's courses into its list. */
@Service()
export class CourseBuilder {
  private readonly sortService = inject(SortService);

  buildCourses(list: unknown): CourseListItem[] {
    const courses = readList(list).map((course) =>
      CourseListItem.of({
        id: readNumber(course['id_activity']),
        name: readText(course['name']),
        startDate: readText(course['start_date']),
        endDate: readText(course['end_date']),
        image: readText(course['image']),
        venues: readList(course['venues']).map((venue) => ({ id: readNumber(venue['id']), name: readText(venue['name']) })),
        nInscribed: readNumber(course['users_inscribed']),
        capacity: readNumber(course['capacity']),
        maxAge: readAge(course['max_age']),
        minAge: readAge(course['min_age']),
        canJoinWaitingList: readFlag(course['can_join_waiting_list']),
        inscriptionStatus: this.inscriptionStatus(course),
        registrationOpen: readFlag(course['registration_open']),
        joinError: readNumber(course['join_error']) || null,
      }),
    );
    return this.sortService.sortByName(courses);
  }

  inscriptionStatus(course: Reply): CourseInscriptionStatus {
    if (readFlag(course['inscribed'])) return CourseInscriptionStatus.INSCRIBED;
    return readFlag(course['inscribed_on_waiting_list']) ? CourseInscriptionStatus.ON_WAITING_LIST : CourseInscriptionStatus.NONE;
  }
}
