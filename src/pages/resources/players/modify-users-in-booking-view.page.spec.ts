import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { Router } from '@angular/router';
import { ScannerService } from '@app/core/device/scanner.service';
import type { Load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { ModifyUsersAction, type ModifyUsersData } from '@app/models/resources/modify-users-data';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import type { FoundUser } from '@app/models/users/found-user';
import { ResourcesService } from '@app/services/resources/resources.service';
import { UsersService } from '@app/services/users/users.service';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import { ModifyUsersInBookingCase } from '@app/use-cases/resources/modify-users-in-booking.case';
import { of, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ModifyUsersInBookingViewPage } from './modify-users-in-booking-view.page';

const [marta, leo, emma] = [3, 4, 5].map((idUser) => ({ idUser, fullName: `${idUser}`, price: 5 }) as UserOnBooking);
const getUserPriceForBooking = vi.fn();
const goToBackPage = vi.fn();
const getBooking = vi.fn();
const execute = vi.fn<ModifyUsersInBookingCase['execute']>();
const refused = { success: ResponseStatus.API_ERROR, message: 'Full' };

beforeEach(() => {
  for (const mock of [getUserPriceForBooking, goToBackPage, getBooking, execute]) mock.mockReset();
  execute.mockResolvedValue({ success: ResponseStatus.SUCCESS });
  getUserPriceForBooking.mockReturnValue(of(0));
  TestBed.configureTestingModule({
    providers: provideCore({}, { provide: ResourcesService, useValue: { getBooking, getUserPriceForBooking } }),
  });
  signIn();
  vi.spyOn(TestBed.inject(ModifyUsersInBookingCase), 'execute').mockImplementation(execute);
});

/** The page as its template uses it. */
async function open(data: Partial<ModifyUsersData>) {
  const category = { id: 31, minUsersForBooking: 2, maxUsersForBooking: 4, canAddGuests: true } as ResourceCategory;
  const state = { modifyUsersData: { category, guestPrice: 5, action: ModifyUsersAction.ADD, ...data } };
  vi.spyOn(TestBed.inject(Router), 'currentNavigation').mockReturnValue({ extras: { state } } as never);
  vi.spyOn(TestBed.inject(RoutingService), 'goToBackPage').mockImplementation(goToBackPage);
  const page = TestBed.createComponent(ModifyUsersInBookingViewPage).componentInstance;
  await settle();
  return page as unknown as {
    booked: Load<unknown>;
    players: () => UserOnBooking[];
    addUser: (user: FoundUser) => Promise<void>;
    addGuest: () => Promise<void>;
    leave: () => Promise<void>;
    ionViewWillLeave: () => void;
    scan: () => Promise<void>;
  };
}

const ids = (players: readonly UserOnBooking[]) => players.map(({ idUser }) => idUser);
const found = (user: UserOnBooking) => ({ ...user, avatar: '' }) as unknown as FoundUser;

it('adds somebody once, however often they are tapped, and at a price of nothing too', async () => {
  const price = new Subject<number>();
  getUserPriceForBooking.mockReturnValue(price);
  const booking = ResourceBookingOption.of({ usersOnBooking: [marta] });
  const page = await open({ booking, isEditing: false });
  const taps = [page.addUser(found(leo)), page.addUser(found(leo))];
  price.next(0);
  price.complete();
  await Promise.all(taps);
  await page.addGuest();
  expect([ids(booking.usersOnBooking), booking.nGuests, booking.usersOnBooking[1]!.price]).toEqual([[3, 4], 1, 0]);
  await page.addGuest();
  expect(goToBackPage).toHaveBeenCalledOnce();
  expect(execute).not.toHaveBeenCalled();
});

it('lets the member out after a refusal, and sends only what has changed since', async () => {
  execute.mockResolvedValue(refused);
  const booking = ResourceBookingAttended.of({ idBooking: 7, usersOnBooking: [marta] });
  const page = await open({ booking, isEditing: true });
  await page.addUser(found(leo));
  await page.leave();
  expect(goToBackPage).not.toHaveBeenCalled();
  await page.leave();
  expect([execute.mock.calls.length, goToBackPage.mock.calls.length]).toEqual([1, 1]);
  expect(ids(booking.usersOnBooking)).toEqual([3]);
  await page.addGuest();
  await page.leave();
  expect(execute).toHaveBeenCalledTimes(2);
});

it('lets the member out while nobody knows who plays, and sends the players once', async () => {
  execute.mockResolvedValue(NO_ANSWER);
  getBooking.mockReturnValue(of(null));
  const page = await open({ booking: ResourceBookingAttended.of({ idBooking: 7, usersOnBooking: [marta] }), isEditing: true });
  await page.addUser(found(leo));
  vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockResolvedValue(false);
  await page.leave();
  expect(goToBackPage).not.toHaveBeenCalled();
  await page.leave();
  expect([execute.mock.calls.length, goToBackPage.mock.calls.length]).toEqual([1, 1]);
});

it('keeps who was added when the browser goes back by itself', async () => {
  const booking = ResourceBookingAttended.of({ idBooking: 7, usersOnBooking: [marta] });
  const page = await open({ booking, isEditing: true });
  await page.addUser(found(leo));
  page.ionViewWillLeave();
  expect(ids(execute.mock.lastCall![1])).toEqual([3, 4]);
  expect(goToBackPage).not.toHaveBeenCalled();
});

it('puts the replaced player back when the server refuses the other', async () => {
  execute.mockResolvedValue(refused);
  const booking = ResourceBookingAttended.of({ idBooking: 7, usersOnBooking: [marta, leo] });
  const page = await open({ booking, isEditing: true, action: ModifyUsersAction.REPLACE, userToReplace: leo });
  await page.addUser(found(emma));
  expect(ids(execute.mock.calls[0]![1])).toEqual([3, 5]);
  expect(ids(page.players())).toEqual([3, 4]);
});

it.each([
  ['a player', { userId: 4 }, [3, 4], undefined],
  ['somebody who plays already', { userId: 3 }, [3], 'user_already_in_booking'],
  ['a code of something else', { idSession: 4 }, [3], 'invalid_qr_code'],
])('scans %s', async (_, payload, players, error) => {
  vi.spyOn(TestBed.inject(ScannerService), 'startScanAndDecodeToken').mockResolvedValue(payload);
  vi.spyOn(TestBed.inject(UsersService), 'getUser').mockImplementation((idUser) => of({ ...found(leo), idUser }));
  const page = await open({ booking: ResourceBookingOption.of({ usersOnBooking: [marta] }), isEditing: false });
  await page.scan();
  expect(ids(page.players())).toEqual(players);
  expect(toaster.showErrorMessage.mock.lastCall?.[0]).toBe(error);
});

it('works on the copy that the browser gives back after a refresh', async () => {
  const booking = { ...ResourceBookingOption.of({ usersOnBooking: [marta] }) } as ResourceBookingOption;
  const page = await open({ booking, isEditing: false });
  await page.addGuest();
  await page.leave();
  expect(goToBackPage).toHaveBeenCalledOnce();
});
