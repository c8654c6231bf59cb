import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { BookingType } from '@app/models/bookings/booking-type';
import { PastBooking } from '@app/models/bookings/past-booking';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { PaidStatus } from '@app/models/payment/paid-status';
import { type PastBookingsMonth, UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { CoursesService } from '@app/services/courses/courses.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PastOrCancelledBookingsType } from './past-or-cancelled-bookings-type';
import { PastOrCancelledBookingsComponent } from './past-or-cancelled-bookings.component';

/** One class a day, back from the last day of 2020. Only the first month is near the screen. */
const page = (from: number, count: number, fields: Partial<PastBooking> = {}): PastBooking[] =>
  Array.from({ length: count }, (_, index) => {
    const date = new Date(2020, 11, 31 - from - index, 10);
    const startDate = `${date.getFullYear()}-${String(date.getMonth() + 1).padStart(2, '0')}-${String(date.getDate()).padStart(2, '0')} 10:00:00`;
    return PastBooking.of({ id: 1 + from + index, name: `Class ${from + index}`, startDate, ...fields });
  });

describe('the past and the cancelled bookings', () => {
  let fixture: ComponentFixture<PastOrCancelledBookingsComponent>;
  let pages: (PastBooking[] | null)[];
  let courses: PastBooking[];
  let asked: (string | undefined)[];
  let unpaid: string[];
  /** Only while the list waits for it. */
  let reachEnd: (() => void) | null;

  const element = () => fixture.nativeElement as HTMLElement;
  const names = () => [...element().querySelectorAll('h3')].map(({ textContent }) => textContent);
  const tap = (selector: string) => element().querySelector<HTMLElement>(selector)!.click();

  async function show(type = PastOrCancelledBookingsType.PAST): Promise<void> {
    fixture = TestBed.createComponent(PastOrCancelledBookingsComponent);
    fixture.componentRef.setInput('type', type);
    fixture.componentInstance.unpaidPastBookingsEmitter.subscribe((list) => (unpaid = list.map(({ name }) => name)));
    await fixture.whenStable();
  }

  async function scrollToEnd(): Promise<void> {
    await until(() => reachEnd!());
    await fixture.whenStable();
  }

  beforeEach(() => {
    [asked, courses, unpaid] = [[], [], []];
    reachEnd = null;
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        private watchesEnd = false;
        constructor(private readonly report: (entries: object[]) => void) {}
        observe(target: HTMLElement): void {
          this.watchesEnd = target.classList.contains('end');
          if (this.watchesEnd) reachEnd = () => this.report([{ isIntersecting: true }]);
        }
        disconnect(): void {
          if (this.watchesEnd) reachEnd = null;
        }
      },
    );
    TestBed.configureTestingModule({
      providers: provideCore({}, { provide: CoursesService, useValue: { getPastCourses: () => of(courses) } }),
    });
    signIn();
    TestBed.inject(ApplicationService).setApplicationData(new AppDataBuilder().buildFromApi({ id_application: 7 }));
    const service = TestBed.inject(UnifyBookingsService);
    const answer = (timestamp?: string) => {
      asked.push(timestamp);
      return pages.shift() ?? null;
    };
    vi.spyOn(service, 'getMyPastBookings').mockImplementation((timestamp) => of(answer(timestamp)));
    vi.spyOn(service, 'getMyCancelledBookings').mockImplementation((timestamp) => {
      const bookings = answer(timestamp);
      return of<PastBookingsMonth[] | null>(bookings && service.orderPastBookings(bookings));
    });
  });

  it('goes back page by page until an empty one, and past one that fails', async () => {
    pages = [page(0, 15), null, [...page(14, 1), ...page(15, 13)], page(28, 3), []];
    await show();
    await scrollToEnd();
    await until(() => tap('.retry ion-button'));
    await until(() => expect(names()).toHaveLength(28));
    await scrollToEnd();
    await until(() => expect(names()).toEqual(page(0, 31).map(({ name }) => name)));
    await scrollToEnd();
    await until(() => expect(element().querySelector('.end')).toBeNull());
    expect(asked.slice(1)).toEqual(['17', '17', '04', '01'].map((day) => `2020-12-${day} 10:00:00`));
  });

  it('tells no bookings from no answer', async () => {
    pages = [[]];
    await show();
    expect(element().textContent).toContain('noPastBookings');
    pages = [null];
    await show(PastOrCancelledBookingsType.CANCELLED);
    expect(element().querySelector('empty-view')).toBeNull();
    expect(element().querySelector('.failure')).not.toBeNull();
  });

  it('shows an old course in its place, but names its debt at once', async () => {
    courses = page(20, 1, { name: 'Course', type: BookingType.COURSE, totalDueToPay: 60 });
    pages = [page(0, 15), page(15, 10)];
    await show();
    expect(names()).not.toContain('Course');
    expect(unpaid).toEqual(['Course']);
    tap('.filter');
    await fixture.whenStable();
    expect(names()).toEqual(['Course']);
    // Older debts may follow.
    await scrollToEnd();
    tap('.filter');
    await fixture.whenStable();
    expect(names().indexOf('Course')).toBeGreaterThan(names().indexOf('Class 19'));
  });

  it('offers nothing again that was just paid, and says nothing old, even when the server no longer answers', async () => {
    pages = [page(0, 2, { totalDueToPay: 4, status: PaidStatus.PENDING })];
    await show();
    expect(unpaid).toHaveLength(2);
    await fixture.componentInstance.followPayment(Promise.resolve(true));
    await until(() => expect(element().querySelector('.failure')).not.toBeNull());
    expect(unpaid).toEqual([]);
    expect(element().querySelectorAll('.not-current .standing.pending')).toHaveLength(2);
    expect(names()).toHaveLength(2);
  });

  const { ACTIVITY, COURSE, PACK, RESOURCE } = BookingType;
  it.each`
    what                  | fields                                                                      | payment                | opens
    ${'unpaid class'}     | ${{ type: ACTIVITY, totalDueToPay: 4 }}                                     | ${'unpaid'}            | ${'goToSession'}
    ${'course session'}   | ${{ type: COURSE, isSession: true, totalDueToPay: 4 }}                      | ${undefined}           | ${'goToSession'}
    ${'unpaid course'}    | ${{ type: COURSE, totalDueToPay: 4 }}                                       | ${'unpaid_course'}     | ${'goToCourseDetails'}
    ${'instalments'}      | ${{ type: COURSE, totalDueToPay: 4, status: PaidStatus.SCHEDULED_PAYMENT }} | ${'scheduled_payment'} | ${'goToCourseDetails'}
    ${'partly paid pack'} | ${{ type: PACK, totalDueToPay: 4, status: PaidStatus.PARTIALLY_PAID }}      | ${'partially_paid'}    | ${'goToPackBookingDetails'}
    ${'court by voucher'} | ${{ type: RESOURCE, voucherName: 'Bono' }}                                  | ${'Bono'}              | ${'goToResourceBookingView'}
    ${'cancelled class'}  | ${{ type: ACTIVITY, isCancelled: true, totalDueToPay: 4 }}                  | ${undefined}           | ${'goToDeletedUserActivitySession'}
    ${'cancelled court'}  | ${{ type: RESOURCE, isCancelled: true }}                                    | ${undefined}           | ${'goToResourceBookingView'}
  `('$what: "$payment"', async ({ fields, payment, opens }) => {
    const open = vi.spyOn(TestBed.inject(RoutingService), opens as 'goToSession').mockReturnValue();
    pages = [page(0, 1, fields)];
    await show(fields.isCancelled ? PastOrCancelledBookingsType.CANCELLED : PastOrCancelledBookingsType.PAST);
    expect(element().querySelector('li:has(.fa-credit-card)')?.textContent?.trim()).toBe(payment);
    expect(element().querySelector('.chevron') === null).toBe(Boolean(fields.isCancelled));
    tap('.tap');
    expect(open).toHaveBeenCalledWith(1);
  });
});
