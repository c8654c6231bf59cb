/*
 * Renders the given rows as a list of terms and values, and adds the total price, with the deposit
 * if one is allowed, when the progress is SUMMARY. It works nothing out itself: rows, prices and
 * progress all come from the parent.
 */
import { Component, input } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { CreateBookingProgress } from './create-booking-progress';

export interface PackSummaryRow {
  text: string;
  /**
   * Shown as it is, without the price pipe, so an amount has to arrive as formatted text.
   */
  value: string | number;
  /** The name of what is booked, between the two. */
  extraText?: string;
}

/** What the member has chosen so far, and at the end what it costs. */
@Component({
  selector: 'pack-progress-card',
  imports: [SharedComponentsModule],
  template: `
    <h2>{{ 'your_booking' | translate }}</h2>
    <dl>
      @for (row of cardInfo(); track $index) {
        <div>
          <dt>{{ row.text }}</dt>
          @if (row.extraText) {
            <dd class="name">{{ row.extraText }}</dd>
          }
          <dd class="value">{{ row.value }}</dd>
        </div>
      }
      @if (currentProgress() === CreateBookingProgress.SUMMARY) {
        <div class="total">
          <dt>{{ 'mmobile.totalPrice' | translate }}</dt>
          <dd class="value">{{ totalPrice() | price: true }}</dd>
        </div>
        @if (isDepositAllowed()) {
          <div>
            <dt>{{ 'deposit' | translate }}</dt>
            <dd class="value">{{ depositPrice() | price: true }}</dd>
          </div>
        }
      }
    </dl>
  `,
  styleUrl: './pack-progress-card.component.css',
})
export class PackProgressCardComponent {
  readonly cardInfo = input.required<PackSummaryRow[]>();
  readonly currentProgress = input.required<CreateBookingProgress>();
  /**
   * Has to be bound at the earlier steps too, as the input is required, though the template reads
   * it just at the summary.
   */
  readonly totalPrice = input.required<number>();
  readonly depositPrice = input.required<number>();
  readonly isDepositAllowed = input.required<boolean>();

  /**
   * A template sees the members of its class and not the imports, so the enum needs a member to be
   * compared there.
   */
  protected readonly CreateBookingProgress = CreateBookingProgress;
}
