import { Component, computed, input, linkedSignal } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import type { ButtonBackground } from '@app/shared/components/buttons/button-background';
import type { FilterTextRowValue } from '@app/shared/components/lists/filter-text-row-value';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { FinanceItemComponent } from './finance-item.component';

export interface PaymentsAndText {
  /** The finished title. */
  text: string;
  payments: readonly FinancePayment[];
}

const SHORT_LENGTH = 3;

/** A titled list of payments; nothing without any. */
@Component({
  selector: 'payments-section',
  imports: [FinanceItemComponent, SharedComponentsModule],
  template: `
    @if (paymentsAndText().payments; as payments) {
      @if (payments.length) {
        <section [class.panel]="isTinted()">
          <filter-text-row
            [headerBackgroundColor]="headerBackgroundColor()"
            [hideStickyPosition]="hideStickyPosition()"
            [rowAmount]="payments.length"
            [showAmount]="paymentsQuantity() !== null"
            [text]="paymentsAndText().text"
            [(filterValue)]="shownRows"
          />
          <div [class.panel]="!isTinted()">
            @for (payment of rows(); track $index) {
              <finance-item [payment]="payment" [list]="list()" />
            }
          </div>
        </section>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    /* As wide as its place, and no higher than its rows. */
    section {
      align-self: start;
      width: 100%;
    }
  `,
})
export class PaymentsSectionComponent {
  readonly paymentsAndText = input.required<PaymentsAndText>();
  /** Not null: the heading shows how many there are. */
  readonly paymentsQuantity = input<number | null>(null);
  readonly filterValue = input<FilterTextRowValue>('dont_show');
  readonly headerBackgroundColor = input<ButtonBackground>('blue');
  readonly hideStickyPosition = input(false);

  /** Where the payments come from. Without it, none can be paid here. */
  readonly list = input<Load<FinancePayment[]> | null>(null);

  protected readonly shownRows = linkedSignal(this.filterValue);
  /** A tinted heading belongs to the card of its rows; any other stands above it. */
  protected readonly isTinted = computed(() => this.headerBackgroundColor() === 'blue');
  protected readonly rows = computed(() => {
    const { payments } = this.paymentsAndText();
    return this.shownRows() === 'show_last_3' ? payments.slice(0, SHORT_LENGTH) : payments;
  });
}
