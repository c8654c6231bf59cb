/*
 * Gives a course's occupancy as one short text: the bare count when counts are asked for,
 * otherwise a translated state picked by `textKey`. The pipe is impure, so the text follows a
 * change of language while the course object stays the same.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CourseInscriptionStatus } from '@app/models/courses/course-inscription-status';
import type { CourseListItem } from '@app/models/courses/course-list-item';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'courseOccupancyText', pure: false })
export class CourseOccupancyTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(course: CourseListItem, showCounts: boolean): string {
    return showCounts ? `${course.nInscribed}/${course.capacity}` : this.translateService.instant(textKey(course));
  }
}

function textKey(course: CourseListItem): string {
  // The member's own standing is checked before the places, so a full course at 20/20 still reads
  // 'attending' to someone inscribed.
  if (course.inscriptionStatus === CourseInscriptionStatus.ON_WAITING_LIST) return 'inWaitingList';
  if (course.inscriptionStatus === CourseInscriptionStatus.INSCRIBED) return 'attending';
  if (course.nInscribed < course.capacity) return 'available';
  return course.canJoinWaitingList ? 'waiting_list_available' : 'full';
}
