import type { BackgroundColorClass, ColorClass, TextFormClass } from '@app/models/common/enumerations';
import { CourseInscriptionStatus } from '@app/models/courses/course-inscription-status';
import type { CourseListItem } from '@app/models/courses/course-list-item';

/** The colour of the words that say how full a course is. */
export function occupancyColor(course: CourseListItem): ColorClass | '' {
  if (course.joinError && !course.isUserInscribedOrOnWaitingList()) return 'error__color';
  if (course.isUserOnWaitingList() || course.isFullButCanJoinWaitingList()) return 'yellow__color';
  return course.capacity > course.nInscribed || course.isUserInscribedOrOnWaitingList() ? 'green__color' : '';
}

/** Tells an open waiting list and a full course apart without their colours. */
export function occupancyForm(course: CourseListItem): TextFormClass | '' {
  if (course.isUserOnWaitingList()) return 'outlined__text';
  if (course.capacity > course.nInscribed || course.isUserInscribedOrOnWaitingList()) return '';
  return course.canJoinWaitingList && !course.joinError ? 'outlined__text' : 'filled__text';
}

/** The colour of the check that marks the member's own courses. */
export const BADGE_COLORS: Record<CourseInscriptionStatus, BackgroundColorClass | ''> = {
  [CourseInscriptionStatus.INSCRIBED]: 'green__background',
  [CourseInscriptionStatus.ON_WAITING_LIST]: 'yellow__background',
  [CourseInscriptionStatus.NONE]: '',
};
