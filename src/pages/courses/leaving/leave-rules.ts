import { parseDate } from '@app/models/common/parse-date';
import type { CourseUserAttended } from '@app/models/courses/course-user-attended';
import type { DropOutCourseData } from '@app/models/courses/drop-out-course-data';
import { addDays, startOfDay } from 'date-fns';

export const tomorrow = (now: Date): Date => startOfDay(addDays(now, 1));

/** Null when the member leaves at once: before the start, or when no later day is left to choose. */
export function dropOutData(course: CourseUserAttended, now: Date): DropOutCourseData | null {
  const { currentLeaveProgrammedDate: leaveDate, endDate, idCourse, leaveLimitDate: limitDate, startDate } = course;
  if (!limitDate || !(parseDate(startDate) < now) || !(parseDate(limitDate) >= parseDate(endDate))) return null;
  return leaveDate || parseDate(limitDate) >= tomorrow(now) ? { idCourse, leaveDate, limitDate } : null;
}

/** Until when a running course can be left, as the key of a text; null before its start. */
export function leaveNotice(course: CourseUserAttended, now: Date): string | null {
  if (!(parseDate(course.startDate) < now)) return null;
  if (!(parseDate(course.leaveLimitDate) >= now)) return 'canNotDeleteBooking';
  return course.canLeaveCourse ? 'cancelBookingUntil' : 'cancelBookingUntilPast';
}
