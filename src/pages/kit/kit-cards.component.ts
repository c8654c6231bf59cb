/*
 * Supplies made-up bookings, vouchers and card items for trying out the shared cards, with no
 * service behind them. `longName` and `longPlace` are the common building blocks and feed several
 * samples, so overlong text turns up in different kinds of card. Fields are set up from top to
 * bottom, so these two must stay above the fields that use them. The samples mix filled and empty
 * values, because a card has to cope with both.
 */
import { Component } from '@angular/core';
import { BookingType } from '@app/models/bookings/booking-type';
import { PastBooking } from '@app/models/bookings/past-booking';
import { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ArrowCardComponent } from '@app/shared/components/cards/arrow-card.component';
import { BigIconTextCardComponent } from '@app/shared/components/cards/big-icon-text-card.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import type { CustomCardDto } from '@app/shared/components/cards/custom-card-dto';
import { CustomCardComponent } from '@app/shared/components/cards/custom-card.component';
import { EmptyViewComponent } from '@app/shared/components/cards/empty-view.component';
import { IconCardComponent } from '@app/shared/components/cards/icon-card.component';
import type { IconItem } from '@app/shared/components/cards/icon-item';
import { ImageTextCardComponent } from '@app/shared/components/cards/image-text-card.component';
import type { InfoCardItem } from '@app/shared/components/cards/info-card-item';
import { InfoCardComponent } from '@app/shared/components/cards/info-card.component';
import { PastBookingCardComponent } from '../bookings/past/past-booking-card.component';
import { UpcomingBookingCardComponent } from '../bookings/upcoming/upcoming-booking-card.component';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-cards',
  imports: [
    ArrowCardComponent,
    BigIconTextCardComponent,
    BigImageInfoTextComponent,
    CustomCardComponent,
    EmptyViewComponent,
    IconCardComponent,
    ImageTextCardComponent,
    InfoCardComponent,
    KitExampleComponent,
    PastBookingCardComponent,
    UpcomingBookingCardComponent,
  ],
  templateUrl: './kit-cards.component.html',
  styles: `
    .pair {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-3);
    }

    .strip {
      display: flex;
      gap: var(--space-3);
      padding-block-end: var(--space-3);
      overflow-x: auto;
    }
  `,
})
export class KitCardsComponent {
  /**
   * Begins with a single word of 22 letters, which a narrow card cannot wrap at a space, and goes
   * on long enough to fill several lines.
   */
  protected readonly longName = 'Electromioestimulación individualizada para corredoras de montaña';
  /**
   * Spread into both `upcoming` and `past`, so the two cards show the same place and differ only
   * in their own fields. The resources run from a short name to an overlong one, and
   * `timeOrEndDate` holds a range of hours whose start matches `startDate`.
   */
  private readonly longPlace = {
    id: 1,
    name: 'Yoga suave',
    startDate: '2027-01-12 18:30:00',
    timeOrEndDate: '18:30 - 19:20',
    type: BookingType.ACTIVITY,
    blockedResources: ['Sala azul', 'Pista cubierta de suelo blando', this.longName],
  };
  /**
   * A booking with its whole price still to pay. The 12.5 appears as price, as the value of the
   * only payment option and as `totalDueToPay`, so a change to one should be made in all. `payBy`
   * is null and both times are 0, so the sample has no deadline.
   */
  protected readonly upcoming = UpcomingBooking.of({
    ...this.longPlace,
    price: 12.5,
    status: PaidStatus.PENDING,
    paymentInfo: {
      selectedPaymentOptions: { id: PaymentOption.FULL, value: 12.5 },
      paymentOptions: [{ id: PaymentOption.FULL, value: 12.5 }],
      usersOnBooking: [],
      timeToDead: 0,
      payBy: null,
      maxTimeToDead: 0,
      totalDueToPay: 12.5,
    },
  });
  /**
   * Needs only `assisted` beside the shared place, as no payment is described for it.
   */
  protected readonly past = PastBooking.of({ ...this.longPlace, assisted: true });
  /**
   * The first voucher uses the optional row fields `bold`, `rightAligned` and `label`, the second
   * has a single plain row, and the third puts long text in title, badge and row. `badgeColor`
   * takes a CSS value here, such as `var(--color-green)`, while the items in `bookings` take a
   * class name. The badge is free text: '7/10' is not computed from anything.
   */
  protected readonly vouchers: CustomCardDto[] = [
    {
      title: 'Bono de 10 clases',
      badgeText: '7/10',
      badgeColor: 'var(--color-green)',
      textRows: [
        { title: 'Comprado', text: '03-02-2026' },
        { title: 'Precio', text: '85€', bold: true, rightAligned: true },
        { title: 'Caduca', text: '03-08-2026', label: '(6 meses)' },
      ],
    },
    {
      title: 'Bono de pádel',
      badgeText: '1/5',
      badgeColor: 'var(--color-yellow)',
      textRows: [{ title: 'Caduca', text: '18-03-2026' }],
    },
    {
      title: this.longName,
      badgeText: 'Último uso disponible',
      badgeColor: 'var(--color-red)',
      textRows: [{ title: 'Centro', text: this.longName }],
    },
  ];

  /**
   * Three small icons with text, one of them coloured and one with a title, and then a badge. The
   * badge has an empty `iconClass` and gets its look from `extraClass` and `badgeFormat`.
   */
  protected readonly iconItems: IconItem[] = [
    { iconClass: 'fal fa-clock', text: '18:30 - 19:20', size: 'small' },
    { iconClass: 'fal fa-users', text: '3 plazas libres', size: 'small', extraClass: 'green__color' },
    { iconClass: 'fal fa-map-marker-alt', title: 'Sala', text: 'Sala 2', size: 'small' },
    { iconClass: '', text: 'En lista de espera', extraClass: 'yellow__background', badgeFormat: true },
  ];

  /**
   * Four cases: every text filled, no badge, overlong text in title and lines, and the blue
   * styling with a single line and no box colour. The '05:03' is fixed text, so no countdown runs
   * here. `endText` takes any text: a price in the first three and a date in the last.
   */
  protected readonly bookings: InfoCardItem[] = [
    {
      title: 'Yoga suave',
      texts: ['Hoy - 18:30', 'Actividades dirigidas del centro'],
      badgeText: 'Lista de espera',
      badgeColor: 'light-grey__background',
      endText: '12.5€',
      boxColor: 'assertive__background',
      blueStyling: false,
    },
    {
      title: 'Pista de pádel 3, exterior cubierta',
      texts: ['Mañana - 20:00', 'Pádel'],
      badgeText: '',
      badgeColor: '',
      endText: '4€',
      boxColor: 'green__background',
      blueStyling: false,
    },
    {
      title: this.longName,
      texts: [this.longName, this.longName],
      badgeText: '05:03',
      badgeColor: 'assertive__background',
      endText: '1250.5€',
      boxColor: 'assertive__background',
      blueStyling: false,
    },
    {
      title: 'Back squat',
      texts: ['92.5 kg'],
      badgeText: '',
      badgeColor: '',
      endText: '03-02-2026',
      boxColor: '',
      blueStyling: true,
    },
  ];
}
