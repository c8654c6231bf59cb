import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { answer, provideCore, settle, signIn, toaster, until } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BookResourceUseCase } from './book-resource.case';

const SLOT = 'categories/getFacilitiesSchedule.php';
const BOOK = 'bookings/setBooking.php';

describe('BookResourceUseCase', () => {
  const dialogs = { showConfirmationMessage: vi.fn(), showMessage: vi.fn() };
  const category = { id: 31, specialTermsHtml: '', customForm: [] as unknown[] } as ResourceCategory;
  const player = (idUser: number) => ({ idUser }) as ResourceBookingOption['usersOnBooking'][number];
  const option = (fields: Partial<ResourceBookingOption> = {}) =>
    ResourceBookingOption.of({
      idResource: 41,
      price: 20,
      startTimestamp: '2027-03-10 18:00',
      endTimestamp: '2027-03-10 19:30',
      usersOnBooking: [player(3), player(9)],
      nGuests: 2,
      ...fields,
    });

  async function book(confirms = true, fields: Partial<ResourceBookingOption> = {}) {
    dialogs.showConfirmationMessage.mockResolvedValue(confirms);
    const result = TestBed.inject(BookResourceUseCase).execute(option(fields), category);
    await settle();
    return result;
  }

  beforeEach(() => {
    dialogs.showMessage.mockReset();
    TestBed.configureTestingModule({
      providers: provideCore({}, { provide: DialogService, useValue: dialogs }),
    });
    signIn();
    TestBed.inject(TranslateService).setTranslation('es', { bookConfirmation: 'Done', bookPayRemember: 'Pay in 20 minutes' });
    TestBed.inject(TranslateService).use('es');
  });

  it('sends the guests with the member who brings them, and says how long there is to pay', async () => {
    const result = book();
    const params = await until(() => answer(BOOK, { booking_data: { id_booking: '7', time_to_dead: 1199 } }));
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
    expect(await result).toBe(7);
    expect(dialogs.showMessage).toHaveBeenCalledWith('Done<br>Pay in 19 minutes');
  });

  it.each([
    ['finds the booking whose answer was lost', 12, 12],
    ['gives none when there is none', 0, null],
  ])('%s', async (_, idBooking, expected) => {
    const result = book();
    await until(() => answer(BOOK, null, 500));
    await until(() =>
      answer(SLOT, {
        data: {
          facilities: [
            { id_facility: 42, id_booking: 5 },
            { id_facility: 41, id_booking: idBooking },
          ],
        },
      }),
    );
    expect(await result).toBe(expected);
    expect(dialogs.showMessage).not.toHaveBeenCalled();
  });

  it('tells why the server refuses', async () => {
    const result = book();
    await until(() => answer(BOOK, { status: 400, error: 5 }));
    await until(() => answer(SLOT, { data: { facilities: [] } }));
    expect(await result).toBeNull();
    expect(toaster.showErrorMessage).toHaveBeenCalledWith('error.setBooking.5');
  });

  it('sends nothing when the member says no', async () => {
    expect(await book(false)).toBeNull();
  });
});
