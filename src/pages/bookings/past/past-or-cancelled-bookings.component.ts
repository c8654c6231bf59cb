import { Component, computed, effect, inject, input, linkedSignal, output } from '@angular/core';
import { load } from '@app/core/loading/load';
import { loadPages, type Page } from '@app/core/loading/load-pages';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import type { PastBooking } from '@app/models/bookings/past-booking';
import { parseDate } from '@app/models/common/parse-date';
import { type PastBookingsMonth, UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { CoursesService } from '@app/services/courses/courses.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ListEndComponent } from '@app/shared/components/lists/list-end.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { firstValueFrom, map } from 'rxjs';
import { PastBookingCardComponent } from './past-booking-card.component';
import { PastOrCancelledBookingsType } from './past-or-cancelled-bookings-type';

/** Whose first page is shorter has no more. Later pages may be of any length. */
const PAGE_SIZE = 15;

/** The member's past or cancelled bookings by month. The next page follows when the end is near. */
@Component({
  selector: 'past-or-cancelled-bookings',
  imports: [ListEndComponent, PastBookingCardComponent, SharedComponentsModule],
  templateUrl: './past-or-cancelled-bookings.component.html',
  styleUrls: ['../bookings-filter.css', './past-or-cancelled-bookings.component.css'],
})
export class PastOrCancelledBookingsComponent {
  private readonly coursesService = inject(CoursesService);
  private readonly datesService = inject(DatesService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly unifyBookingsService = inject(UnifyBookingsService);

  readonly type = input.required<PastOrCancelledBookingsType>();

  /** What is to be paid of all that is loaded, whenever that changes. */
  readonly unpaidPastBookingsEmitter = output<PastBooking[]>();

  private readonly isPast = computed(() => this.type() === PastOrCancelledBookingsType.PAST);

  /** The newest first. */
  protected readonly list = loadPages({ params: () => this.type(), ask: (before) => this.askForPage(before), keyOf });
  /** Whole courses come all at once. */
  private readonly courses = load({
    params: () => this.isPast() || undefined,
    ask: () => this.coursesService.getPastCourses(),
  });
  protected readonly sources = computed(() => (this.isPast() ? [this.list, this.courses] : [this.list]));

  private readonly loaded = computed(() => [...(this.list.value()?.rows ?? []), ...(this.courses.value() ?? [])]);
  private readonly unpaid = computed(() => this.loaded().filter((booking) => booking.hasPendingPayments()));
  protected readonly hasUnpaidBookings = computed(() => this.isPast() && this.unpaid().length > 0);
  protected readonly onlyShowUnpaidBookings = linkedSignal<boolean, boolean>({
    source: this.hasUnpaidBookings,
    computation: (hasUnpaid, previous) => hasUnpaid && previous?.value === true,
  });
  protected readonly months = computed(() =>
    this.unifyBookingsService.orderPastBookings(this.onlyShowUnpaidBookings() ? this.unpaid() : this.withoutEarlyCourses()),
  );
  protected readonly isEmpty = computed(
    () => this.loaded().length === 0 && this.sources().every(({ value }) => value() !== undefined),
  );

  protected readonly keyOf = keyOf;
  protected readonly trackBy = ({ monthYear }: PastBookingsMonth): string => monthYear;

  constructor() {
    effect(() => {
      const isKnown = this.sources().every(({ hasFailed, isCurrent }) => !hasFailed() && isCurrent());
      if (this.isPast()) this.unpaidPastBookingsEmitter.emit(isKnown ? this.unpaid() : []);
    });
  }

  /** Shows what has become of a payment for several of them. */
  async followPayment(payment: Promise<boolean>): Promise<void> {
    const { canRetry } = await this.paymentsService.payFor(this.list, () => payment);
    // Who gives up looking is asked once.
    if (!canRetry) await this.paymentsService.payFor(this.courses, () => payment);
  }

  /** A course from before the loaded bookings waits for them: nothing moves in above it. */
  private withoutEarlyCourses(): PastBooking[] {
    const { rows: bookings = [], next = null } = this.list.value() ?? {};
    const last = bookings.at(-1);
    if (!next || !last) return this.loaded();
    const reached = parseDate(last.startDate);
    return [...bookings, ...(this.courses.value() ?? []).filter(({ startDate }) => parseDate(startDate) >= reached)];
  }

  private async askForPage(before: string): Promise<Page<PastBooking> | null> {
    const write = (date: Date): string => this.datesService.getYearMonthDateTimestamp(date);
    const months = this.isPast()
      ? this.unifyBookingsService
          .getMyPastBookings(before || write(centerNow()))
          .pipe(map((bookings) => bookings && this.unifyBookingsService.orderPastBookings(bookings)))
      : this.unifyBookingsService.getMyCancelledBookings(before || undefined);
    const rows = (await firstValueFrom(months))?.flatMap(({ bookings }) => bookings);
    if (!rows) return null;
    const isLast = rows.length < (before ? 1 : PAGE_SIZE);
    return { rows, next: isLast ? null : write(parseDate(rows.at(-1)!.startDate)) };
  }
}

/** A court and a class may share their id, and so may a course and a session. */
function keyOf({ id, isSession, type }: PastBooking): string {
  return [type, isSession, id].join();
}
