import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { expect, it } from 'vitest';
import { dropOutData, leaveNotice } from './leave-rules';

const NOW = new Date(2027, 2, 10, 12);
const course = (startDate: string, leaveLimitDate: string | null, currentLeaveProgrammedDate: string | null = null) =>
  CourseUserAttended.of({ idCourse: 71, startDate, endDate: '2027-03-10 20:00:00', leaveLimitDate, currentLeaveProgrammedDate });

it.each([
  ['not begun', '2027-03-11 19:00:00', '2027-05-01 23:59:00', null, false],
  ['running, to be left until its end', '2027-03-01 19:00:00', '2027-03-11 00:00:00', null, true],
  ['running, to be left only before its end', '2027-03-01 19:00:00', '2027-03-10 19:59:00', null, false],
  ['running, without a limit', '2027-03-01 19:00:00', null, null, false],
  ['on the last day to leave', '2027-03-01 19:00:00', '2027-03-10 23:59:00', null, false],
  ['on the last day, with a day set', '2027-03-01 19:00:00', '2027-03-10 23:59:00', '2027-03-10', true],
])('a course %s: the member chooses the day to leave', (_, start, limit, leaveDate, isChosen) => {
  const expected = isChosen ? { idCourse: 71, leaveDate, limitDate: limit } : null;
  expect(dropOutData(course(start, limit, leaveDate), NOW)).toEqual(expected);
});

it.each([
  ['2027-03-11 19:00:00', '2027-05-01 23:59:00', true, null],
  ['2027-03-01 19:00:00', null, true, 'canNotDeleteBooking'],
  ['2027-03-01 19:00:00', '2027-03-10 11:59:00', true, 'canNotDeleteBooking'],
  ['2027-03-01 19:00:00', '2027-03-10 12:30:00', true, 'cancelBookingUntil'],
  ['2027-03-01 19:00:00', '2027-03-10 12:30:00', false, 'cancelBookingUntilPast'],
])('begun %s, limit %s, can leave %s: %s', (start, limit, canLeaveCourse, text) => {
  expect(leaveNotice(CourseUserAttended.of({ ...course(start, limit), canLeaveCourse }), NOW)).toBe(text);
});
