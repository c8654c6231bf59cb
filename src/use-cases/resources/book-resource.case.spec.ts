import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { answer, provideCore, settle, signIn, until } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BookResourceUseCase } from './book-resource.case';

const SLOT = 'categories/getFacilitiesSchedule.php';
const BOOK = 'bookings/setBooking.php';

describe('BookResourceUseCase', () => {
  const dialogs = { showConfirmationMessage: vi.fn(), showMessage: vi.fn() };
  const category = { id: 31, specialTermsHtml: '', customForm: [] as unknown[] } as ResourceCategory;
  const player = (idUser: number) => ({ idUser }) as ResourceBookingOption['usersOnBooking'][number];
  const wish = {
    category,
    option: ResourceBookingOption.of({
      idResource: 41,
      price: 20,
      startTimestamp: '2027-03-10 18:00',
      endTimestamp: '2027-03-10 19:30',
      usersOnBooking: [player(3), player(9)],
      nGuests: 2,
    }),
  };

  const useCase = () => TestBed.inject(BookResourceUseCase);
  const own = (fields: object = {}) => ({
    data: {
      facilities: [
        { id_facility: 42, id_booking: 5 },
        { id_facility: 41, ...fields },
      ],
    },
  });

  beforeEach(() => {
    dialogs.showMessage.mockReset();
    TestBed.configureTestingModule({
      providers: provideCore({}, { provide: DialogService, useValue: dialogs }),
    });
    signIn();
    TestBed.inject(TranslateService).setTranslation('es', {
      bookConfirmation: 'Done',
      bookPayRemember: 'Pay in 20 minutes',
      'error.setBooking.5': 'Taken',
    });
    TestBed.inject(TranslateService).use('es');
  });

  it('sends the guests with the member who brings them, and says how long there is to pay', async () => {
    const result = useCase().execute(wish, {});
    const params = answer(BOOK, { booking_data: { id_booking: '7', time_to_dead: 1199 } });
    expect(params).toMatchObject({
      date: '2027-03-10',
      from: '18:00',
      to: '19:30',
      'users_on_booking[0][id_user]': '3',
      'users_on_booking[0][n_guests]': '2',
      'users_on_booking[1][id_user]': '9',
      'users_on_booking[1][n_guests]': '0',
    });
    expect(['disCode', 'id_calendar_slot'].filter((key) => key in params)).toEqual([]);
    expect((await result).made).toEqual({ idBooking: 7, timeToDead: 1199 });
    useCase().handleResponse(await result, wish.option);
    expect(dialogs.showMessage).toHaveBeenCalledWith('Done<br>Pay in 19 minutes');
  });

  it.each([
    ["the member's booking of the slot", own({ id_booking: 12 }), { idBooking: 12, timeToDead: 600 }],
    ['none of a part of it', own({ id_booking: 12, partially_booked_timestamps: { start_time: '18:00' } }), false],
    ['none', own(), false],
    ['nothing without an answer', null, null],
  ])('finds %s', async (_, reply, expected) => {
    const found = useCase().find(wish);
    answer(SLOT, reply, reply ? 200 : 500);
    await settle();
    if (expected) answer('bookings/getBooking.php', { data: { booking: [{ id_booking: 12, time_to_dead: 600 }] } });
    expect(await found).toEqual(expected);
  });

  it('tells why the server refuses, unless the slot is taken by the member', async () => {
    for (const [reply, expected] of [
      [own(), { success: ResponseStatus.API_ERROR, message: 'Taken' }],
      [own({ id_booking: 12 }), { success: ResponseStatus.SUCCESS, made: { idBooking: 12, timeToDead: 0 } }],
    ] as const) {
      const result = useCase().execute(wish, {});
      answer(BOOK, { status: 400, error: 5 });
      await until(() => answer(SLOT, reply));
      if ('made' in expected) await until(() => answer('bookings/getBooking.php', { data: { booking: [{ id_booking: 12 }] } }));
      expect(await result).toMatchObject(expected);
    }
  });

  it.each([true, false])('asks before it books: %s', async (confirms) => {
    dialogs.showConfirmationMessage.mockResolvedValue(confirms);
    expect(await useCase().getFormData(wish)).toEqual(confirms ? {} : null);
  });
});
