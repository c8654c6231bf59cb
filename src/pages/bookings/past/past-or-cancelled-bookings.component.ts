import {
  afterRenderEffect,
  Component,
  computed,
  effect,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { action } from '@app/core/actions/action';
import { load } from '@app/core/loading/load';
import { DatesService } from '@app/core/time/dates.service';
import type { PastBooking } from '@app/models/bookings/past-booking';
import { parseDate } from '@app/models/common/parse-date';
import { PaidStatus } from '@app/models/payment/paid-status';
import { type PastBookingsMonth, UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { CoursesService } from '@app/services/courses/courses.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { firstValueFrom, map } from 'rxjs';
import { PastBookingCardComponent } from './past-booking-card.component';
import { PastOrCancelledBookingsType } from './past-or-cancelled-bookings-type';

/** The server's. A shorter page is the last. */
const PAGE_SIZE = 15;
/** A member who comes back from a booking finds their place again, as long as that takes few requests. */
const KEPT_ON_RETURN = 4 * PAGE_SIZE;

interface LoadedBookings {
  /** The newest first. */
  bookings: PastBooking[];
  hasMore: boolean;
}

/** The member's past or cancelled bookings by month. The next page follows when the end is near. */
@Component({
  selector: 'past-or-cancelled-bookings',
  imports: [PastBookingCardComponent, SharedComponentsModule],
  templateUrl: './past-or-cancelled-bookings.component.html',
  styleUrls: ['../bookings-filter.css', './past-or-cancelled-bookings.component.css'],
})
export class PastOrCancelledBookingsComponent {
  private readonly coursesService = inject(CoursesService);
  private readonly datesService = inject(DatesService);
  private readonly unifyBookingsService = inject(UnifyBookingsService);

  readonly type = input.required<PastOrCancelledBookingsType>();

  /** What is to be paid of all that is loaded, whenever that changes. */
  readonly unpaidPastBookingsEmitter = output<PastBooking[]>();

  private readonly end = viewChild<ElementRef<HTMLElement>>('end');
  private readonly isPast = computed(() => this.type() === PastOrCancelledBookingsType.PAST);

  protected readonly list = load({ params: () => this.type(), ask: () => this.loadAgain() });
  /** Whole courses come all at once. */
  private readonly courses = load({
    params: () => this.isPast() || undefined,
    ask: () => this.coursesService.getPastCourses(),
  });
  protected readonly sources = computed(() => (this.isPast() ? [this.list, this.courses] : [this.list]));
  readonly isLoading = computed(() => this.sources().some(({ isLoading }) => isLoading()));
  protected readonly hasMoreFailed = linkedSignal({ source: this.list.value, computation: () => false });

  private readonly loaded = computed(() => [...(this.list.value()?.bookings ?? []), ...(this.courses.value() ?? [])]);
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

  protected readonly loadMore = action(async () => {
    const shown = this.list.value();
    if (!shown) return;
    this.hasMoreFailed.set(false);
    const next = await this.loadAfter(shown);
    // Meanwhile the list may have been loaded again.
    if (this.list.value() !== shown) return;
    if (next) this.list.set(next);
    else this.hasMoreFailed.set(true);
  });

  protected readonly keyOf = keyOf;
  protected readonly trackBy = ({ monthYear }: PastBookingsMonth): string => monthYear;

  constructor() {
    effect(() => {
      const hasFailed = this.sources().some((source) => source.hasFailed());
      if (this.isPast()) this.unpaidPastBookingsEmitter.emit(hasFailed ? [] : this.unpaid());
    });
    // Nothing of a hidden list is near the screen.
    afterRenderEffect((onCleanup) => {
      const end = this.end()?.nativeElement;
      if (!end || this.loadMore.isRunning() || this.list.isLoading()) return;
      const observer = new IntersectionObserver((changes) => {
        if (changes.at(-1)!.isIntersecting) void this.loadMore();
      });
      observer.observe(end);
      onCleanup(() => observer.disconnect());
    });
  }

  reload(): void {
    for (const source of this.sources()) source.reload();
  }

  /** Shows as paid what was just paid, so that nobody pays it again before the server's next answer. */
  showPaid(paid: readonly PastBooking[]): void {
    const mark = (booking: PastBooking): PastBooking =>
      paid.includes(booking) ? booking.copy({ status: PaidStatus.PAID, totalDueToPay: 0 }) : booking;
    const list = this.list.value();
    if (list) this.list.set({ ...list, bookings: list.bookings.map(mark) });
    this.courses.set((this.courses.value() ?? []).map(mark));
    this.reload();
  }

  /** A course from before the loaded bookings waits for them: nothing moves in above it. */
  private withoutEarlyCourses(): PastBooking[] {
    const { bookings = [], hasMore = false } = this.list.value() ?? {};
    const last = bookings.at(-1);
    if (!hasMore || !last) return this.loaded();
    const reached = parseDate(last.startDate);
    return [...bookings, ...(this.courses.value() ?? []).filter(({ startDate }) => parseDate(startDate) >= reached)];
  }

  private async loadAgain(): Promise<LoadedBookings | null> {
    const wanted = Math.min(untracked(this.list.value)?.bookings.length ?? 0, KEPT_ON_RETURN);
    let loaded = await this.loadAfter({ bookings: [], hasMore: true });
    while (loaded?.hasMore && loaded.bookings.length < wanted) loaded = await this.loadAfter(loaded);
    return loaded;
  }

  /** What is there with the page that follows it, or null without an answer. */
  private async loadAfter({ bookings }: LoadedBookings): Promise<LoadedBookings | null> {
    const page = await this.askForPage(bookings.at(-1));
    if (!page) return null;
    const all = new Map([...bookings, ...page].map((booking) => [keyOf(booking), booking]));
    return { bookings: [...all.values()], hasMore: page.length >= PAGE_SIZE && all.size > bookings.length };
  }

  private async askForPage(last: PastBooking | undefined): Promise<PastBooking[] | null> {
    const write = (date: Date): string => this.datesService.getYearMonthDateTimestamp(date);
    const before = last && write(parseDate(last.startDate));
    const months = this.isPast()
      ? this.unifyBookingsService
          .getMyPastBookings(before ?? write(await this.datesService.getCenterCurrentDateTime()))
          .pipe(map((bookings) => bookings && this.unifyBookingsService.orderPastBookings(bookings)))
      : this.unifyBookingsService.getMyCancelledBookings(before);
    return (await firstValueFrom(months))?.flatMap(({ bookings }) => bookings) ?? null;
  }
}

/** A court and a class may share their id, and so may a course and a session. */
function keyOf({ id, isSession, type }: PastBooking): string {
  return [type, isSession, id].join();
}
