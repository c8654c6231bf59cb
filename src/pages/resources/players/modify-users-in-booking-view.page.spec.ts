import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ScannerService } from '@app/core/device/scanner.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import { ModifyUsersAction, type ModifyUsersData } from '@app/models/resources/modify-users-data';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import type { FoundUser } from '@app/models/users/found-user';
import { ResourcesService } from '@app/services/resources/resources.service';
import { UsersService } from '@app/services/users/users.service';
import { provideCore, settle, signIn, toaster, until } from '@app/testing/core';
import { ModifyUsersInBookingCase } from '@app/use-cases/resources/modify-users-in-booking.case';
import { of, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ModifyUsersInBookingViewPage } from './modify-users-in-booking-view.page';

const [marta, leo, emma] = [3, 4, 5].map((idUser) => ({ idUser, fullName: `${idUser}`, price: 5 }) as UserOnBooking);
const getUserPriceForBooking = vi.fn();
const goToBackPage = vi.fn();
const getBooking = vi.fn();
const execute = vi.fn<ModifyUsersInBookingCase['execute']>();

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
    players: () => UserOnBooking[];
    addUser: (user: FoundUser) => Promise<void>;
    addGuest: () => Promise<void>;
    leave: () => Promise<void>;
    removeUser: (idUser: number) => Promise<void>;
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

describe('a booking that stands', () => {
  const booked = (...usersOnBooking: UserOnBooking[]) => ResourceBookingAttended.of({ idBooking: 7, usersOnBooking });
  const opened = { booking: booked(marta), isEditing: true };

  it('shows who plays now, and changes nothing by being looked at', async () => {
    getBooking.mockReturnValue(of(booked(marta, emma)));
    const page = await open(opened);
    expect(ids(page.players())).toEqual([3, 5]);
    await page.leave();
    expect(execute).not.toHaveBeenCalled();
    expect(goToBackPage).toHaveBeenCalledOnce();
  });

  it('gets one player more at once, beside those who came elsewhere meanwhile', async () => {
    getBooking.mockReturnValueOnce(of(booked(marta))).mockReturnValue(of(booked(marta, emma)));
    const page = await open(opened);
    await page.addUser(found(leo));
    expect([execute.mock.calls.length, ids(execute.mock.lastCall![1])]).toEqual([1, [3, 5, 4]]);
    await settle();
    await page.removeUser(5);
    expect(ids(execute.mock.lastCall![1])).toEqual([3]);
    expect(goToBackPage).not.toHaveBeenCalled();
  });

  it('keeps the replaced player when the server refuses the other', async () => {
    execute.mockResolvedValue({ success: ResponseStatus.API_ERROR, message: 'Full' });
    getBooking.mockReturnValue(of(booked(marta, leo)));
    const page = await open({ ...opened, action: ModifyUsersAction.REPLACE, userToReplace: leo });
    await page.addUser(found(emma));
    expect(ids(execute.mock.calls[0]![1])).toEqual([3, 5]);
    await until(() => expect(ids(page.players())).toEqual([3, 4]));
    expect(goToBackPage).not.toHaveBeenCalled();
    execute.mockResolvedValue({ success: ResponseStatus.SUCCESS });
    await settle();
    await page.addGuest();
    expect(execute.mock.lastCall!.slice(1).map((sent) => (typeof sent === 'number' ? sent : ids(sent)))).toEqual([[3], 1]);
    expect(goToBackPage).toHaveBeenCalledOnce();
  });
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
