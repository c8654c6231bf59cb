import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { steadyNow } from '@app/core/time/steady-now';
import { BookingType } from '@app/models/bookings/booking-type';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { AppModule } from '@app/models/center/app-data';
import { environment } from '@app/environments/environment';
import { answer, provideCore, settle, signIn, toaster } from '@app/testing/core';
import { firstValueFrom, forkJoin } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { NextBookingsRequest } from './next-bookings-request';
import { UnifyBookingsService } from './unify-bookings.service';

function openCenter(...modules: AppModule[]): void {
  const application = { id_application: 7, modules: modules.map((id_module) => ({ id_module })) };
  const center = new AppDataBuilder().buildFromApi(application);
  ApplicationService.setAppData(center);
  TestBed.inject(ApplicationService).setApplicationData(center);
}

describe('UnifyBookingsService', () => {
  let service: UnifyBookingsService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    signIn();
    openCenter();
    service = TestBed.inject(UnifyBookingsService);
  });

  it('joins the next bookings and waiting lists by their start, with the sessions of a course but not the course', async () => {
    const loading = firstValueFrom(service.getMyUpcomingBookings());
    const row = (id: number, type: string, time: string, more = {}) => ({
      id,
      type,
      start_timestamp: `2027-03-${time}`,
      ...more,
    });
    const params = answer('users/getUserFutureBookings.php', {
      status: 200,
      data: {
        bookings: [
          row(1, 'activity', '10 09:00'),
          row(2, 'course', '01 09:00'),
          row(3, 'activity', '12 09:00', { course: true }),
        ],
        in_waiting_list: [{ id_activity_calendar: 4, start_timestamp: '2027-03-11 08:00' }],
      },
    });
    expect((await loading)?.map(({ id, type }) => [id, type])).toEqual([
      [1, BookingType.ACTIVITY],
      [4, BookingType.ACTIVITY],
      [3, BookingType.COURSE],
    ]);
    expect(params).toMatchObject({ id_user: '3', limit: '5', include_waiting_list: 'true' });
  });

  it('counts the time to pay from the answer, also when the dashboard opens later', async () => {
    vi.useFakeTimers({ toFake: ['performance'] });
    const request = TestBed.inject(NextBookingsRequest);
    request.keep(request.sendEarly({ idUser: 3, idApplication: 7 }), { idUser: 3, idApplication: 7 });
    const answeredAt = steadyNow();
    answer('users/getUserFutureBookings.php', { status: 200, data: { bookings: [{ id: 1, time_to_dead: 1200 }, { id: 2 }] } });
    await settle();
    vi.advanceTimersByTime(40_000);
    const bookings = await firstValueFrom(service.getMyUpcomingBookings());
    expect(bookings?.map(({ payBy }) => payBy)).toEqual([answeredAt + 1_200_000, null]);
  });

  it.each([
    ['no answer', null, 500],
    ['a refusal', { status: 400, error: 5 }, 200],
  ])('takes %s for no empty list', async (_, reply, status) => {
    const loading = firstValueFrom(service.getMyUpcomingBookings());
    answer('users/getUserFutureBookings.php', reply, status);
    expect(await loading).toBeNull();
  });

  it('asks for what the present centre has, also after a change of account', async () => {
    const asked = async (): Promise<string[]> => {
      const loading = forkJoin(service.getMyUnpaidAndUpcomingBookings()).subscribe();
      await settle();
      const requests = TestBed.inject(HttpTestingController).match(() => true);
      loading.unsubscribe();
      return requests.map(({ request }) => request.url.split('?')[0].slice(environment.apiUrl.length));
    };
    expect(await asked()).toEqual(['packs/user/3/bookings']);
    openCenter(AppModule.COURSES);
    expect(await asked()).toEqual([
      'users/getActivities.php',
      'users/getWaitingListCourses.php',
      'users/getCourses.php',
      'packs/user/3/bookings',
    ]);
    openCenter(AppModule.ACTIVITIES, AppModule.RESOURCE_BOOKINGS);
    expect(await asked()).toEqual([
      'users/getBookings.php',
      'users/getActivities.php',
      'users/getWaitingListActivities.php',
      'packs/user/3/bookings',
    ]);
  });

  it('keeps March of this year and of last year apart', async () => {
    const year = new Date().getFullYear();
    const loading = firstValueFrom(service.getMyCancelledBookings());
    const params = answer('users/getUserCancelledBookings.php', {
      status: 200,
      data: {
        activity_bookings: [{ id: 1, type: 'activity', start_timestamp: `${year - 1}-03-10 09:00:00` }],
        pack_bookings: [{ pack_booking_id: 2, type: 'pack', start_timestamp: `${year}-03-10 09:00:00` }],
        facility_bookings: [{ id: 3, type: 'facility', start_timestamp: `${year}-03-20 09:00:00` }],
      },
    });
    expect((await loading)?.map(({ bookings }) => bookings.map(({ id }) => id))).toEqual([[3, 2], [1]]);
    expect(params).not.toHaveProperty('timestamp');
  });

  it('tells when the past bookings were refused', async () => {
    const loading = firstValueFrom(service.getMyPastBookings('2027-01-01 10:00:00'));
    answer('bookings/getAllTypePastBookings.php', { status: 400, error: 5 });
    expect(await loading).toBeNull();
    expect(toaster.showErrorMessage).toHaveBeenCalledTimes(1);
  });
});
