/*
 * Lays a running countdown over a card that was built beforehand. The parent passes a booking with
 * its card item; `countDownTo` gives the seconds left until `payBy`, and `item` derives from them
 * what `info-card` shows. When the time is over the parent hears of it through `timeIsUp`, as
 * nothing is loaded or removed here.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { countDownTo } from '@app/core/time/count-down-to';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import { InfoCardComponent } from '@app/shared/components/cards/info-card.component';
import type { InfoCardItem } from '@app/shared/components/cards/info-card-item';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';

/**
 * Keeps the booking beside its card, so that the countdown can read `payBy` and a tap can still
 * tell the id and type.
 */
export interface BookingCard {
  booking: FutureBooking;
  item: InfoCardItem;
}

/** One of the next bookings, with its time to pay running down. */
@Component({
  selector: 'booking-card',
  imports: [InfoCardComponent],
  template: `
    <info-card [cardItem]="item()" />
  `,
})
export class BookingCardComponent {
  private readonly getHoursMinutesSecondsPipe = inject(GetHoursMinutesSecondsPipe);

  readonly card = input.required<BookingCard>();

  readonly timeIsUp = output();

  /**
   * Passed as functions, because a required input has no value yet while the fields are being set
   * up.
   */
  private readonly secondsLeft = countDownTo(
    () => this.card().booking.payBy,
    () => this.timeIsUp.emit(),
  );
  protected readonly item = computed(() => {
    const { item } = this.card();
    const seconds = this.secondsLeft();
    // Without a countdown the card keeps the badge it came with. Zero is not null, so it still
    // counts as a time to show.
    if (seconds === null) return item;
    // A copy, so the parent's item keeps its own badge. With 3699 seconds left the badge reads
    // 01:01:39.
    return { ...item, badgeIcon: 'far fa-clock', badgeText: this.getHoursMinutesSecondsPipe.transform(seconds) };
  });
}
