import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import { SwipeType } from '@app/models/notifications/notification-card';
import { PushNotification } from '@app/models/notifications/push-notification';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { SessionsService } from '@app/services/activities/sessions.service';
import { CoursesService } from '@app/services/courses/courses.service';
import { provideCore, toaster } from '@app/testing/core';
import { ActivityJoinCase } from '@app/use-cases/activities/activity-join.case';
import { CourseJoinType, CourseJoinUseCase } from '@app/use-cases/courses/course-join.case';
import { JoinFullError, NO_ANSWER } from '@app/models/common/use-case-result';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { JoinFromNoticeService } from './join-from-notice.service';

const free = ActivitySessionOption.of({ idSession: 500, startTimestamp: '2027-03-10 18:30:00' });
const started = ActivitySessionOption.of({ idSession: 500, startTimestamp: '2027-03-10 17:59:00' });
const unpaid = ActivitySessionAttended.of({ idSession: 500, totalDueToPay: 8 });
const paid = ActivitySessionAttended.of({ idSession: 500 });

const OK = { success: ResponseStatus.SUCCESS, message: '' };
const REFUSAL = { success: ResponseStatus.API_ERROR, message: 'Too young' };

const show = vi.fn();
const getUserSession = vi.fn();
const getUserCourse = vi.fn();
const activityJoinCase = { getFormData: vi.fn(), execute: vi.fn(), handleResponse: vi.fn() };
const lookAgain = vi.fn();
const courseJoinUseCase = {
  getFormData: vi.fn(),
  confirmMessageAndGetInputCode: vi.fn(),
  execute: vi.fn(),
  handleResponse: vi.fn(),
};
const isFeatureDone = vi.fn();
const create = vi.fn();

beforeEach(() => {
  vi.resetAllMocks();
  activityJoinCase.getFormData.mockResolvedValue({});
  courseJoinUseCase.getFormData.mockResolvedValue({});
  create.mockResolvedValue({ present: vi.fn(), onDidDismiss: vi.fn() });
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: ActivityJoinCase, useValue: { ...activityJoinCase, found: ActivityJoinCase.prototype.found } },
      { provide: ApplicationService, useValue: { getApplicationData: () => of({}) } },
      { provide: CourseJoinUseCase, useValue: { ...courseJoinUseCase, found: CourseJoinUseCase.prototype.found } },
      { provide: CoursesService, useValue: { getUserCourse, canPayCourse: ({ dueToPay }: CourseUserAttended) => dueToPay > 0 } },
      { provide: DatesService, useValue: { getCenterCurrentDateTime: async () => new Date(2027, 2, 10, 18, 0) } },
      { provide: DialogService, useValue: { showMessage: show, showConfirmationMessage: lookAgain } },
      { provide: FeatureFlagsService, useValue: { isFeatureDone } },
      { provide: ModalController, useValue: { create } },
      { provide: SessionsService, useValue: { getUserSession } },
    ),
  });
});

const join = (extraParams: object) => TestBed.inject(JoinFromNoticeService).join(PushNotification.of({ extraParams }));

describe('a free place in a session', () => {
  it.each`
    what                                | sessions                | result                                                                            | swipeType            | toPay
    ${'booked'}                         | ${[free]}               | ${{ ...OK, price: 8 }}                                                            | ${SwipeType.SUCCESS} | ${500}
    ${'booked and paid with a voucher'} | ${[free]}               | ${{ ...OK, price: 0 }}                                                            | ${SwipeType.SUCCESS} | ${undefined}
    ${'full meanwhile'}                 | ${[free]}               | ${{ ...REFUSAL, message: '', joinSuccess: JoinFullError.API_SESSION_FULL_ERROR }} | ${SwipeType.ERROR}   | ${undefined}
    ${'refused'}                        | ${[free]}               | ${REFUSAL}                                                                        | ${SwipeType.NOTHING} | ${undefined}
    ${'booked, the answer lost'}        | ${[free, unpaid]}       | ${NO_ANSWER}                                                                      | ${SwipeType.SUCCESS} | ${500}
    ${'not booked, without an answer'}  | ${[free, free]}         | ${NO_ANSWER}                                                                      | ${null}              | ${undefined}
    ${'no answer at all'}               | ${[free, null]}         | ${NO_ANSWER}                                                                      | ${null}              | ${undefined}
    ${'booked, seen late'}              | ${[free, null, unpaid]} | ${NO_ANSWER}                                                                      | ${SwipeType.SUCCESS} | ${500}
    ${'booked before'}                  | ${[paid]}               | ${null}                                                                           | ${SwipeType.SUCCESS} | ${undefined}
    ${'booked before, not paid'}        | ${[unpaid]}             | ${null}                                                                           | ${SwipeType.SUCCESS} | ${500}
    ${'started'}                        | ${[started]}            | ${null}                                                                           | ${SwipeType.NOTHING} | ${undefined}
    ${'not loaded'}                     | ${[null]}               | ${null}                                                                           | ${null}              | ${undefined}
  `('$what', async ({ sessions, result, swipeType, toPay }) => {
    for (const session of sessions) getUserSession.mockReturnValueOnce(of(session));
    getUserSession.mockReturnValue(of(sessions.at(-1)));
    lookAgain.mockResolvedValueOnce(true);
    activityJoinCase.execute.mockResolvedValue(result);
    const outcome = await join({ id_activity_calendar: '500' });
    expect([outcome.swipeType, outcome.idSessionToPay]).toEqual([swipeType, toPay]);
    expect(activityJoinCase.execute).toHaveBeenCalledTimes(result ? 1 : 0);
  });

  it('is still offered to who turns back', async () => {
    getUserSession.mockReturnValue(of(free));
    activityJoinCase.getFormData.mockResolvedValue(null);
    expect(await join({ id_activity_calendar: 500 })).toEqual({ swipeType: null });
    expect(activityJoinCase.execute).not.toHaveBeenCalled();
  });

  it.each`
    after                                | isDone   | session   | told
    ${'a payment'}                       | ${true}  | ${paid}   | ${false}
    ${'leaving the session'}             | ${true}  | ${free}   | ${false}
    ${'a payment page that was closed'}  | ${true}  | ${unpaid} | ${true}
    ${'booking where none can be shown'} | ${false} | ${unpaid} | ${true}
  `('reminds of the payment after $after: $told', async ({ isDone, session, told }) => {
    isFeatureDone.mockResolvedValue(isDone);
    getUserSession.mockReturnValue(of(session));
    await TestBed.inject(JoinFromNoticeService).pay(500);
    expect(create).toHaveBeenCalledTimes(isDone ? 1 : 0);
    expect(toaster.showInfoMessage.mock.calls).toEqual(told ? [['you_enrolled_pay']] : []);
  });
});

describe('a free place in a course', () => {
  const open = { idCourse: 73, inscriptionEndTimestamp: '2027-03-10 18:30:00' };
  const option = CourseOption.of({ ...open, canStandardJoin: true });
  const withCode = CourseOption.of({ ...open, canJoinWithCode: true });
  const waiting = CourseUserOnWaitingList.of(open);
  const closed = CourseOption.of({ ...open, inscriptionEndTimestamp: '2027-03-10 17:00:00' });
  const joined = CourseUserAttended.of({ idCourse: 73, dueToPay: 80 });

  it.each`
    what                            | courses              | answer    | result       | swipeType            | request
    ${'joined'}                     | ${[option, joined]}  | ${true}   | ${OK}        | ${SwipeType.SUCCESS} | ${[CourseJoinType.STANDARD, null]}
    ${'joined from the queue'}      | ${[waiting, joined]} | ${true}   | ${OK}        | ${SwipeType.SUCCESS} | ${[CourseJoinType.STANDARD, null]}
    ${'joined with a code'}         | ${[withCode, null]}  | ${'T-27'} | ${OK}        | ${SwipeType.SUCCESS} | ${[CourseJoinType.WITH_CODE, 'T-27']}
    ${'joined, the answer lost'}    | ${[option, joined]}  | ${true}   | ${NO_ANSWER} | ${SwipeType.SUCCESS} | ${[CourseJoinType.STANDARD, null]}
    ${'not joined, without answer'} | ${[option, option]}  | ${true}   | ${NO_ANSWER} | ${null}              | ${[CourseJoinType.STANDARD, null]}
    ${'refused'}                    | ${[option]}          | ${true}   | ${REFUSAL}   | ${SwipeType.NOTHING} | ${[CourseJoinType.STANDARD, null]}
    ${'turned down'}                | ${[option]}          | ${false}  | ${null}      | ${null}              | ${null}
    ${'closed'}                     | ${[closed]}          | ${null}   | ${null}      | ${SwipeType.NOTHING} | ${null}
  `('$what', async ({ courses, answer, result, swipeType, request }) => {
    for (const course of courses) getUserCourse.mockReturnValueOnce(of(course));
    getUserCourse.mockReturnValue(of(courses.at(-1)));
    courseJoinUseCase.confirmMessageAndGetInputCode.mockResolvedValue(answer);
    courseJoinUseCase.execute.mockResolvedValue(result);
    expect((await join({ id_course: 73 })).swipeType).toBe(swipeType);
    const [call] = courseJoinUseCase.execute.mock.calls;
    expect(call ? [call[1], call[3]] : null).toEqual(request);
    expect(toaster.showInfoMessage).toHaveBeenCalledTimes(courses.includes(joined) ? 1 : 0);
  });
});
