import { Component, computed, inject, output, signal, type WritableSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { parseDate } from '@app/models/common/parse-date';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { EmptyViewComponent } from '@app/shared/components/cards/empty-view.component';
import { CustomSpinnerComponent } from '@app/shared/components/controls/custom-spinner.component';
import { TranslatePipe } from '@ngx-translate/core';
import { forkJoin, map, startWith, Subject, switchMap } from 'rxjs';
import { UpcomingBookingCardComponent } from './upcoming-booking-card.component';

interface Row {
  /** A court and a class may share their id. */
  key: string;
  booking: WritableSignal<UpcomingBooking>;
  loadedAt: number;
}

/** The member's coming bookings of every kind, or only those still to be paid. It loads itself when it is created. */
@Component({
  selector: 'unpaid-or-upcoming-bookings',
  imports: [CustomColorButtonComponent, CustomSpinnerComponent, EmptyViewComponent, TranslatePipe, UpcomingBookingCardComponent],
  templateUrl: './unpaid-or-upcoming-bookings.component.html',
  styleUrl: './unpaid-or-upcoming-bookings.component.css',
})
export class UnpaidOrUpcomingBookingsComponent {
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly unifyBookingsService = inject(UnifyBookingsService);

  /** What can be paid: after each load, and again when the member chooses how much to pay of one. */
  readonly unpaidUpcomingBookings = output<UpcomingBooking[]>();

  private readonly reload = new Subject<void>();
  private payableRows: Row[] = [];

  protected readonly upcomingBookings = signal<Row[]>([]);
  protected readonly showSpinner = signal(true);
  protected readonly hasFailed = signal(false);
  protected readonly onlyShowUnpaidBookings = signal(false);

  protected readonly hasUnpaidBookings = computed(() =>
    this.upcomingBookings().some(({ booking }) => booking().hasPendingPayment()),
  );
  protected readonly shownBookings = computed(() =>
    this.onlyShowUnpaidBookings()
      ? this.upcomingBookings().filter(({ booking }) => booking().hasPendingPayment() && !isCourseSession(booking()))
      : this.upcomingBookings(),
  );

  constructor() {
    this.reload
      .pipe(
        startWith(undefined),
        switchMap(() => this.loadRows()),
        takeUntilDestroyed(),
      )
      .subscribe((sources) => this.show(sources));
  }

  /** The cards stay while their successors are on the way. */
  load(): void {
    this.hasFailed.set(false);
    this.showSpinner.set(this.upcomingBookings().length === 0);
    this.reload.next();
  }

  protected remove(row: Row): void {
    this.upcomingBookings.update((rows) => rows.filter((other) => other !== row));
  }

  protected change(row: Row, booking: UpcomingBooking): void {
    row.booking.set(booking);
    this.emitPayable();
  }

  private loadRows() {
    void this.loggedSessionService.reloadUserDetailsData();
    return forkJoin(
      this.unifyBookingsService
        .getMyUnpaidAndUpcomingBookings()
        .map((source) => source.pipe(map((bookings) => bookings?.map(buildRow) ?? null))),
    );
  }

  private show(sources: (Row[] | null)[]): void {
    const rows = sources.flatMap((source) => source ?? []);
    this.upcomingBookings.set(rows.sort((one, other) => startOf(one) - startOf(other)));
    this.payableRows = rows.filter(({ booking }) => booking().canPayBooking());
    this.hasFailed.set(sources.includes(null));
    this.showSpinner.set(false);
    this.emitPayable();
  }

  private emitPayable(): void {
    this.unpaidUpcomingBookings.emit(this.payableRows.map(({ booking }) => booking()));
  }
}

function buildRow(booking: UpcomingBooking): Row {
  const { id, idActivity, isSession, isWaitingList, type } = booking;
  return { key: [type, id, idActivity, isSession, isWaitingList].join(), booking: signal(booking), loadedAt: performance.now() };
}

function isCourseSession(booking: UpcomingBooking): boolean {
  return booking.isCourseType() && booking.isSession;
}

function startOf({ booking }: Row): number {
  return parseDate(booking().startDate).getTime();
}
