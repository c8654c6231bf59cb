import { TestBed } from '@angular/core/testing';
import { CourseInscriptionStatus } from '@app/models/courses/course-inscription-status';
import { beforeEach, describe, expect, it } from 'vitest';
import { FinancialBuilder } from '../finance/financial.builder';
import { CourseBuilder } from './course.builder';
import { UserCourseBuilder } from './user-course.builder';

describe('one course', () => {
  let builder: UserCourseBuilder;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: FinancialBuilder, useValue: { buildSessionTransactions: () => [] } }],
    });
    builder = TestBed.inject(UserCourseBuilder);
  });

  it.each([
    // directly, waiting list, draw, code, error -> join, wait
    [true, false, false, false, null, true, false],
    [false, false, false, true, 0, true, false],
    [false, true, false, false, null, false, true],
    [false, false, true, false, null, false, true],
    [true, true, true, true, '5', false, false],
  ])('to join: directly %s, waiting list %s, draw %s, code %s, error %s: join %s, wait %s', (...row) => {
    const [directly, waitingList, draw, code, error, joins, waits] = row;
    const option = builder.buildCourseOptionFromAPI({
      can_user_join: directly,
      can_user_join_waiting_list: waitingList,
      can_user_join_draw: draw,
      can_user_join_with_code: code,
      user_join_error: error,
    });
    expect([option.canJoin(), option.canJoinToWaitingList()]).toEqual([joins, waits]);
  });

  it('attended: amounts, leaving and the time to pay', () => {
    const reply = {
      computed_price: '12.50',
      total_due_to_pay: '7.25',
      paid: '7',
      can_leave: true,
      can_user_leave_attending_list: false,
      time_to_dead: 0,
    };
    const course = builder.buildCourseUserAttendedFromAPI(reply);
    expect(course).toMatchObject({
      computedPrice: 12.5,
      dueToPay: 7.25,
      canLeaveCourse: false,
      paymentCountDown: null,
      resources: [],
    });
    expect(course.isScheduledPayment()).toBe(true);
    const times = { time_to_dead: '300', booked_at_timestamp: '2027-03-10 10:00:00', dead_timestamp: '2027-03-10 10:20:00' };
    expect(builder.buildCourseUserAttendedFromAPI({ ...reply, ...times }).paymentCountDown).toEqual({
      bookedTimestamp: new Date(2027, 2, 10, 10),
      deadTimeStamp: new Date(2027, 2, 10, 10, 20),
      secondsToDead: 300,
    });
  });

  it('waited for in a draw: can be left, and shows a position once there is one', () => {
    const reply = { is_draw_type: true, is_user_waiting: false, is_user_in_draw: true, waiting_list_position: null };
    const course = builder.buildCourseUserOnWaitingListFromApi(reply);
    expect([course.canLeaveWaitingList, course.isDrawAndHasWaitingListPosition()]).toEqual([true, false]);
    const placed = builder.buildCourseUserOnWaitingListFromApi({ ...reply, waiting_list_position: '3' });
    expect(placed.isDrawAndHasWaitingListPosition()).toBe(true);
  });

  it('takes place in the facilities of all its venues', () => {
    const venues = [
      { id_venue: 2, facilities: [{ id_facility: 5, name_facility: 'Sala 1' }] },
      { id_venue: 1, facilities: [{ id_facility: 8, name_facility: 'Piscina' }] },
    ];
    expect(builder.getResources(venues)).toEqual([
      { id: 5, name: 'Sala 1', idVenue: 2 },
      { id: 8, name: 'Piscina', idVenue: 1 },
    ]);
  });
});

it('courses are listed by name with the member’s standing on each', () => {
  const courses = TestBed.inject(CourseBuilder).buildCourses([
    { name: 'Yoga', inscribed: true, inscribed_on_waiting_list: true, join_error: 0 },
    { name: 'Álgebra del balón', inscribed: false, inscribed_on_waiting_list: true, min_age: 0 },
    { name: 'Natación' },
  ]);
  expect(courses.map(({ name, inscriptionStatus }) => [name, inscriptionStatus])).toEqual([
    ['Álgebra del balón', CourseInscriptionStatus.ON_WAITING_LIST],
    ['Natación', CourseInscriptionStatus.NONE],
    ['Yoga', CourseInscriptionStatus.INSCRIBED],
  ]);
  expect(courses.map(({ minAge, joinError }) => [minAge, joinError])).toEqual([
    [0, null],
    [null, null],
    [null, null],
  ]);
});
