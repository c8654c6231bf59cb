import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { provideTexts } from '@app/core/language/provide-texts';
import { CourseInscriptionStatus } from '@app/models/courses/course-inscription-status';
import { CourseListItem } from '@app/models/courses/course-list-item';
import { CancelledReasonCode } from '@app/models/sessions/cancelled-reason-code';
import { ActivityCancelledReasonPipe } from './activity-cancelled-reason.pipe';
import { ActivityConfirmationBackgroundPipe } from './activity-confirmation-background.pipe';
import { ActivityConfirmationTextPipe } from './activity-confirmation-text.pipe';
import { BookingsCancelIconPipe } from './bookings-cancel-icon.pipe';
import { CourseOccupancyTextPipe } from './course-occupancy-text.pipe';
import type { OccupancyData } from './occupancy-data';
import { OccupancyTextPipe } from './occupancy-text.pipe';

const texts = { min_users_before_booking: '%min_users% users, %timestamp% hours before' };

describe('the texts of a booking', () => {
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTexts(), ActivityCancelledReasonPipe, ActivityConfirmationTextPipe] });
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', texts);
    translateService.use('en');
  });

  it.each<[string, Partial<OccupancyData>, string, string]>([
    ['free', {}, '3/10', 'available'],
    ['booked', { attending: true }, 'attending (3/10)', 'attending'],
    ['waited for', { onWaitingList: true }, 'inWaitingList (1/4)', 'inWaitingList'],
    ['waited for in a draw', { onWaitingList: true, isOnDraw: true }, 'inDrawList', 'inDrawList'],
    ['full, to wait for', { nInscribed: 10 }, 'waiting_list_available (10/10)', 'waiting_list_available'],
    ['full, as its waiting list', { nInscribed: 10, nInscribedWaitingList: 4 }, 'full (10/10)', 'full'],
  ])('%s: the occupancy with and without numbers', (_, state, withNumbers, inWords) => {
    const pipe = TestBed.inject(OccupancyTextPipe);
    const data: OccupancyData = {
      attending: false,
      onWaitingList: false,
      allowShowAttendance: true,
      nInscribed: 3,
      nCapacity: 10,
      nInscribedWaitingList: 1,
      nCapacityWaitingList: 4,
      ...state,
    };
    expect([pipe.transform(data), pipe.transform({ ...data, allowShowAttendance: false })]).toEqual([withNumbers, inWords]);
  });

  const { NONE, INSCRIBED, ON_WAITING_LIST } = CourseInscriptionStatus;
  it.each([
    [ON_WAITING_LIST, 3, true, 'inWaitingList'],
    [INSCRIBED, 10, true, 'attending'],
    [NONE, 9, false, 'available'],
    [NONE, 10, true, 'waiting_list_available'],
    [NONE, 10, false, 'full'],
  ])('a course of standing %i with %i of 10 taken, waiting list open %s: %s', (inscriptionStatus, nInscribed, canJoin, text) => {
    const pipe = TestBed.inject(CourseOccupancyTextPipe);
    const course = CourseListItem.of({ inscriptionStatus, nInscribed, capacity: 10, canJoinWaitingList: canJoin });
    expect([pipe.transform(course, false), pipe.transform(course, true)]).toEqual([text, `${nInscribed}/10`]);
  });

  it('why and when a session is cancelled', () => {
    const reason = TestBed.inject(ActivityCancelledReasonPipe);
    expect(reason.transform(CancelledReasonCode.CUSTOM, 'Lluvia')).toBe('Lluvia');
    expect(reason.transform(CancelledReasonCode.MINIMUM_PLAYERS_NOT_REACHED, 'Lluvia')).toBe(
      'activity_session_cancelled_reason.1',
    );
    expect(TestBed.inject(ActivityConfirmationTextPipe).transform(3, 4)).toBe('4 users, 3 hours before');
    const background = new ActivityConfirmationBackgroundPipe();
    expect([3, 4].map((nAttending) => background.transform(4, nAttending))).toEqual(['red', 'secondary_custom']);
  });

  it.each([
    [true, false, 'fas fa-info'],
    [false, false, 'fas fa-ban'],
    [true, true, 'fas fa-calendar-xmark'],
  ])('can be cancelled %s, only late %s: %s', (canCancel, onlyLate, icon) => {
    expect(new BookingsCancelIconPipe().transform(canCancel, onlyLate)).toBe(icon);
  });
});
