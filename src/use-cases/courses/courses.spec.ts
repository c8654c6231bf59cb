import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import { answer, provideCore, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, expect, it } from 'vitest';
import { JoinFullError, NO_ANSWER, TOLD } from '@app/models/common/use-case-result';
import { CourseJoinType, CourseJoinUseCase, joinTypeOf } from './course-join.case';
import { CourseLeaveType, CourseLeaveUseCase } from './course-leave.case';
import { ProgrammedLeaveUseCase } from './programmed-leave.case';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const course = CourseOption.of({ idCourse: 73 });

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  const translateService = TestBed.inject(TranslateService);
  const errors = { 'error.8': 'Failed', 'error.joinCourse.5': 'Full', 'error.21': 'Too late', 'error.16003': 'No refund' };
  translateService.setTranslation('en', errors);
  translateService.use('en');
});

it.each([
  [{ canStandardJoin: true, canJoinWithCode: true }, CourseJoinType.STANDARD],
  [{ canJoinWaitingList: true, canJoinDraw: true }, CourseJoinType.TO_WAITING_LIST],
  [{ canJoinDraw: true }, CourseJoinType.DRAW_LIST],
  [{ canJoinWithCode: true }, CourseJoinType.WITH_CODE],
  [{ canStandardJoin: true, joinError: 7 }, null],
])('a course with %o is joined by way %s', (fields, type) => {
  expect(joinTypeOf(CourseOption.of(fields))).toBe(type);
});

it.each([
  ['joined', CourseJoinType.STANDARD, { status: 200, data: { joined: true } }, { success: SUCCESS }],
  ['refused with a code', CourseJoinType.STANDARD, { status: 400, error: 5 }, { success: API_ERROR, message: 'Full' }],
  ['neither', CourseJoinType.STANDARD, { status: 200, data: {} }, { success: API_ERROR, message: 'Failed' }],
  ['not answered', CourseJoinType.STANDARD, null, NO_ANSWER],
  ['waiting', CourseJoinType.TO_WAITING_LIST, { status: 200, data: { joined: true } }, { success: SUCCESS }],
  ['refused by the list', CourseJoinType.DRAW_LIST, { status: 400, error: 5 }, { success: API_ERROR, message: 'Failed' }],
  ['warned', CourseJoinType.TO_WAITING_LIST, { status: 200, error: 7014 }, TOLD],
])('tells the member what came of joining: %s', async (_, type, reply, result) => {
  const joining = TestBed.inject(CourseJoinUseCase).execute(course, type, {});
  answer(`activities/${type === CourseJoinType.STANDARD ? 'joinCourse' : 'joinWaitingCourse'}.php`, reply, reply ? 200 : 500);
  expect(await joining).toMatchObject(result);
});

it('sends the form and the code, and nothing without the code', async () => {
  const joinUseCase = TestBed.inject(CourseJoinUseCase);
  expect(await joinUseCase.execute(course, CourseJoinType.WITH_CODE, {})).toEqual({ success: PROCESS_CANCELLED });
  const joining = joinUseCase.execute(course, CourseJoinType.WITH_CODE, { 'form_data[level]': '12' }, 'TALVO-27', true);
  const params = answer('activities/joinCourse.php', { status: 400, error: 5 });
  expect(params).toMatchObject({ id_course: '73', booked_on: '3', 'form_data[level]': '12', pre_registration_code: 'TALVO-27' });
  expect(await joining).toEqual({ ...TOLD, joinSuccess: JoinFullError.API_COURSE_FULL_ERROR });
});

it.each([
  [CourseJoinType.STANDARD, [SUCCESS, undefined, undefined]],
  [CourseJoinType.TO_WAITING_LIST, [SUCCESS, SUCCESS, undefined]],
])('knows from the course loaded again whether joining by way %i has worked', (type, expected) => {
  const useCase = TestBed.inject(CourseJoinUseCase);
  const standings = [CourseUserAttended.of({}), CourseUserOnWaitingList.of({}), course];
  expect(standings.map((now) => useCase.found(type, now)?.success)).toEqual(expected);
});

it('has left only when the server says so', async () => {
  for (const [reply, result] of [
    [{ data: { removed: true } }, { success: SUCCESS }],
    [{ data: {} }, { success: API_ERROR, message: 'Failed' }],
    // Its codes are none of the sign-in.
    [{ data: { error: 1 } }, { success: API_ERROR, message: 'Failed' }],
    [{ error: 16003 }, { success: API_ERROR, message: 'No refund' }],
    // A warning has told it already.
    [{ error: 7014 }, TOLD],
  ]) {
    const leaving = TestBed.inject(CourseLeaveUseCase).execute(73, CourseLeaveType.FROM_DRAW_LIST);
    answer('activities/removeUserFromWaitingCourse.php', { status: 200, ...reply });
    expect(await leaving).toMatchObject(result);
  }
});

it('sets the last day in a course as the day on the device', async () => {
  const address = 'activities/course/71/users/3/leavingDate';
  const setting = TestBed.inject(ProgrammedLeaveUseCase).setDate(71, new Date(2027, 4, 10));
  const params = answer(address, { status: 400, error: 21 });
  expect(params).toMatchObject({ user_id: '3', action_by: '3', leaving_course_date: '10-05-2027' });
  expect(params).not.toHaveProperty('id_user');
  expect(await setting).toMatchObject({ success: API_ERROR, message: 'Too late' });

  const removing = TestBed.inject(ProgrammedLeaveUseCase).removeDate(71);
  expect(answer(address, { status: 200, success: true, data: {} })).not.toHaveProperty('leaving_course_date');
  expect(await removing).toEqual({ success: SUCCESS });
});

it.each([
  ['2027-05-10 00:00:00', [SUCCESS, undefined, undefined]],
  ['2027-05-11', [undefined, SUCCESS, undefined]],
  [null, [undefined, undefined, SUCCESS]],
])('knows from the course loaded again which last day was set: %s', (currentLeaveProgrammedDate, expected) => {
  const useCase = TestBed.inject(ProgrammedLeaveUseCase);
  const now = CourseUserAttended.of({ idCourse: 71, currentLeaveProgrammedDate });
  const days = [new Date(2027, 4, 10), new Date(2027, 4, 11), null];
  expect(days.map((day) => useCase.found(now, day)?.success)).toEqual(expected);
});
