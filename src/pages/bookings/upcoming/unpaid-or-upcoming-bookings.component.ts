import { Component, computed, effect, inject, output, signal, type WritableSignal } from '@angular/core';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { ToastColor, ToasterService } from '@app/core/feedback/toaster.service';
import { type Load, load } from '@app/core/loading/load';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { countDownTo } from '@app/core/time/count-down-to';
import { steadyNow } from '@app/core/time/steady-now';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { parseDate } from '@app/models/common/parse-date';
import type { PaymentOption } from '@app/models/payment/payment-option';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';
import { UpcomingBookingCardComponent } from './upcoming-booking-card.component';

interface Row {
  key: string;
  booking: WritableSignal<UpcomingBooking>;
  start: number;
}

/** The member's coming bookings of every kind, or only those still to be paid. It loads itself when it is created. */
@Component({
  selector: 'unpaid-or-upcoming-bookings',
  imports: [SharedComponentsModule, UpcomingBookingCardComponent],
  templateUrl: './unpaid-or-upcoming-bookings.component.html',
  styleUrls: ['../bookings-filter.css', './unpaid-or-upcoming-bookings.component.css'],
})
export class UnpaidOrUpcomingBookingsComponent {
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /** What can be paid, whenever that changes. */
  readonly unpaidUpcomingBookings = output<UpcomingBooking[]>();

  /** How much the member pays next of which booking: a reload doesn't change their mind. */
  private readonly choices = new Map<string, PaymentOption | undefined>();

  /** One for each kind of booking: a kind without an answer hides none of the others. */
  protected readonly sources = inject(UnifyBookingsService)
    .getMyUnpaidAndUpcomingBookings()
    .map((source) => {
      const list: Load<Row[]> = load({ ask: () => source.pipe(map((bookings) => bookings && this.read(bookings, list))) });
      return list;
    });

  /** Had a time to pay when the last payment ended: the next answer of their list tells whether they are still there. */
  private readonly timed = new Map<Load<Row[]>, readonly Row[]>();
  /** Since the last payment, because their time to pay ran out. */
  private lost: string[] = [];

  private readonly rows = computed(() =>
    this.sources.flatMap(({ value }) => value() ?? []).sort((one, other) => one.start - other.start),
  );
  private readonly isShown = pageIsShown();
  private readonly isAwaited = computed(() => this.sources.some(({ value, hasFailed }) => value() === undefined && !hasFailed()));

  protected readonly onlyShowUnpaidBookings = signal(false);
  protected readonly hasUnpaidBookings = computed(() => this.rows().some(({ booking }) => booking().hasPendingPayment()));
  protected readonly shownRows = computed(() =>
    this.onlyShowUnpaidBookings() && this.hasUnpaidBookings()
      ? this.rows().filter(({ booking }) => isUnpaid(booking()))
      : this.rows(),
  );

  /** The server has answered, and there are none. */
  readonly isEmpty = computed(() => this.rows().length === 0 && this.sources.every(({ value }) => value() !== undefined));

  constructor() {
    // The member's credit changes with their bookings.
    load({ ask: () => this.loggedSessionService.reloadUserDetailsData() });
    effect(() => {
      const sources = this.isAwaited() ? [] : this.sources.filter(({ hasFailed, isCurrent }) => !hasFailed() && isCurrent());
      const known = new Set(sources.flatMap(({ value }) => value() ?? []));
      const rows = this.rows().filter((row) => known.has(row));
      const bookings = rows.map(({ booking }) => booking());
      this.unpaidUpcomingBookings.emit(bookings.filter((booking) => booking.canPayBooking()));
    });
    // A timer of the list: cards out of sight are not drawn.
    const lookedAt = signal(steadyNow());
    countDownTo(
      () =>
        this.rows()
          .flatMap((row) => payByOf(row) ?? [])
          .filter((end) => end > lookedAt())
          .sort((one, other) => one - other)[0] ?? null,
      () => {
        lookedAt.set(steadyNow());
        void this.endTime();
      },
    );
  }

  /** Shows what has become of a payment for these bookings, and names what was lost because its time ran out. */
  async followPayment(payment: Promise<boolean>, bookings: readonly UpcomingBooking[]): Promise<void> {
    const keys = new Set(bookings.map(keyOf));
    const ended = payment.then((isPaid) => {
      this.lost = [];
      for (const list of this.sources) {
        this.timed.set(list, list.value()?.filter((row) => payByOf(row) !== null) ?? []);
      }
      return isPaid;
    });
    // One after another: who gives up looking is asked once.
    for (const list of this.sources.filter(({ value }) => value()?.some(({ key }) => keys.has(key)))) {
      if ((await this.paymentsService.payFor(list, () => ended)).canRetry) return;
    }
    // The lists load again by themselves, but not for who leaves the page at once.
    for (const [list, rows] of this.timed) if (rows.length > 0) void list.look();
  }

  private read(bookings: readonly UpcomingBooking[], list: Load<Row[]>): Row[] {
    const rows = bookings.map((booking) => this.buildRow(booking));
    const gone = this.timed.get(list)?.filter(({ key }) => !rows.some((row) => row.key === key)) ?? [];
    this.timed.delete(list);
    if (gone.length > 0) {
      this.lost.push(...gone.map(({ booking }) => booking().name));
      const text = dialogMessage(this.translateService, 'not_paid_in_time', { names: this.lost.join(', ') });
      this.toasterService.showMessageWithButton(text, 'okay', ToastColor.WARNING, false);
    }
    return rows;
  }

  /** A slow bank or another tab may have paid what was not paid here. While a payment is open, its end decides. */
  private async endTime(): Promise<void> {
    if (!this.isShown() || !this.sources.every(({ isCurrent }) => isCurrent())) return;
    const late = this.rows().filter((row) => (payByOf(row) ?? Infinity) <= steadyNow());
    await this.followPayment(
      Promise.resolve(false),
      late.map(({ booking }) => booking()),
    );
  }

  protected choosePayment({ booking, key }: Row, changed: UpcomingBooking): void {
    booking.set(changed);
    this.choices.set(key, changed.paymentInfo?.selectedPaymentOptions.id);
  }

  protected readonly trackBy = ({ key }: Row): string => key;

  private buildRow(record: UpcomingBooking): Row {
    const { paymentInfo, startDate } = record;
    const key = keyOf(record);
    const chosen = paymentInfo?.paymentOptions.find((option) => option.id === this.choices.get(key));
    const booking = signal(chosen ? record.copy({ paymentInfo: { ...paymentInfo!, selectedPaymentOptions: chosen } }) : record);
    return { key, booking, start: parseDate(startDate).getTime() };
  }
}

const payByOf = ({ booking }: Row): number | null => booking().paymentInfo?.payBy ?? null;

/** A court and a class may share their id. */
function keyOf({ id, idActivity, isSession, isWaitingList, type }: UpcomingBooking): string {
  return [type, id, idActivity, isSession, isWaitingList].join();
}

/** A course is paid as a whole, not by its sessions. */
function isUnpaid(booking: UpcomingBooking): boolean {
  return booking.hasPendingPayment() && !(booking.isCourseType() && booking.isSession);
}
