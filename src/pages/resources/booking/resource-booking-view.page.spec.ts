import type { WritableSignal } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ResponseStatus } from '@app/models/common/enumerations';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { PaymentsService } from '@app/services/payments/payments.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { ModifyUsersInBookingCase } from '@app/use-cases/resources/modify-users-in-booking.case';
import { PayResourceBookingUseCase } from '@app/use-cases/resources/pay-resource-booking.case';
import { of, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ResourceBookingViewPage } from './resource-booking-view.page';
import type { BookedResource } from './shown-booking';
import { ShownBookingService } from './shown-booking.service';

const getBooked = vi.fn();
const execute = vi.fn();
const modifyUsers = vi.fn();
let fixture: ComponentFixture<ResourceBookingViewPage>;
let page: {
  marked: WritableSignal<ResourceBookingAction>;
  removePlayer: (idUser: number) => Promise<void>;
  paymentMode: WritableSignal<PaymentOption>;
};

/** Tennis for one, of which a deposit can be paid. */
const booked = (fields: Partial<ResourceBookingAttended> = {}): BookedResource => ({
  booking: ResourceBookingAttended.of({
    idBooking: 7,
    deposit: 3,
    myTotalDueToPay: 12,
    totalDueToPay: 12,
    paidStatus: PaidStatus.PENDING,
    startTimestamp: '2027-03-10 18:00',
    endTimestamp: '2027-03-10 19:00',
    ...fields,
  }),
  category: { canAddOtherUsers: true, minUsersForBooking: 1, maxUsersForBooking: 4 } as BookedResource['category'],
  guestPrice: 3,
  image: '',
  place: 'Tenis 1',
  now: new Date(2027, 2, 1),
  payBy: null,
  canUseReaders: false,
});

const payButton = () =>
  [...fixture.nativeElement.querySelectorAll('.action-bar ion-button')].find((button) => button.textContent.includes('pay_now'));

async function pay(): Promise<void> {
  const calls = execute.mock.calls.length;
  page.marked.set(ResourceBookingAction.PAY_BOOKING);
  page.marked.set(ResourceBookingAction.PAY_BOOKING);
  await until(() => expect(execute).toHaveBeenCalledTimes(calls + 1));
}

beforeEach(async () => {
  getBooked.mockReset().mockReturnValue(of(booked()));
  execute.mockReset().mockResolvedValue(true);
  TestBed.configureTestingModule({
    providers: provideCore({}, { provide: ShownBookingService, useValue: { getBooked } }),
  });
  signIn();
  vi.spyOn(TestBed.inject(PayResourceBookingUseCase), 'execute').mockImplementation(execute);
  vi.spyOn(TestBed.inject(PaymentsService), 'canPayBooking').mockResolvedValue(true);
  vi.spyOn(TestBed.inject(ModifyUsersInBookingCase), 'changeOne').mockImplementation(modifyUsers);
  const state = { idBooking: 7, newResourceBookingParams: null };
  vi.spyOn(TestBed.inject(Router), 'currentNavigation').mockReturnValue({ extras: { state } } as never);
  fixture = TestBed.createComponent(ResourceBookingViewPage);
  page = fixture.componentInstance as never;
  await until(() => expect(payButton()).toBeDefined());
});

it('pays a deposit once, and then the rest', async () => {
  page.paymentMode.set(PaymentOption.DEPOSIT);
  getBooked.mockReturnValue(of(booked({ paidStatus: PaidStatus.DEPOSIT, myTotalDueToPay: 9 })));
  await pay();
  await until(() => expect(page.paymentMode()).toBe(PaymentOption.FULL));
  await pay();
  expect(execute.mock.calls.map(([{ price, mode }]) => [price, mode])).toEqual([
    [3, PaymentOption.DEPOSIT],
    [9, PaymentOption.FULL],
  ]);
});

it('pays nothing more until it knows what has become of the last payment', async () => {
  execute.mockResolvedValue(false);
  getBooked.mockReturnValue(of(null));
  vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockResolvedValue(false);
  await pay();
  await until(() => expect(fixture.nativeElement.querySelector('[role=alert]')).not.toBeNull());
  page.marked.set(ResourceBookingAction.PAY_BOOKING);
  expect(payButton().disabled).toBe(true);
  expect(execute).toHaveBeenCalledOnce();
});

it('lets the players be changed again only when it knows who plays', async () => {
  const answer = new Subject<BookedResource>();
  getBooked.mockReturnValue(answer);
  modifyUsers.mockResolvedValue({ success: ResponseStatus.SUCCESS });
  page.marked.set(ResourceBookingAction.GO_USERS);
  await page.removePlayer(3);
  const players = () => fixture.nativeElement.querySelector('resource-users');
  await until(() => expect(players().inert).toBe(true));
  answer.next(booked());
  await until(() => expect(players().inert).toBe(false));
});

it('tells of a light that is paid but not on, until the booking is over', async () => {
  const lightData = { activated: false, instantPaymentRequired: true, isPaid: true, price: 2 };
  const told: boolean[] = [];
  for (const endTimestamp of ['2099-03-10 19:00', '2020-03-10 19:00']) {
    fixture.componentInstance['booked'].set(booked({ endTimestamp, facilityHasLight: true, lightData }));
    await fixture.whenStable();
    told.push(fixture.nativeElement.textContent.includes('lightAvailable'));
  }
  expect(told).toEqual([true, false]);
});
