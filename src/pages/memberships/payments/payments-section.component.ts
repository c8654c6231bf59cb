import { Component, input } from '@angular/core';
import type { ButtonBackground } from '@app/shared/components/buttons/button-background';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { FinanceItemComponent } from './finance-item.component';

export interface PaymentsAndText {
  /** The finished title. */
  text: string;
  payments: readonly FinancePayment[];
}

/** A titled list of payments; nothing without any. */
@Component({
  selector: 'payments-section',
  imports: [FinanceItemComponent, SharedComponentsModule],
  template: `
    @if (paymentsAndText().payments.length) {
      <section>
        <filter-text-row
          filterValue="dont_show"
          [headerBackgroundColor]="headerBackgroundColor()"
          [hideStickyPosition]="hideStickyPosition()"
          [text]="paymentsAndText().text"
        />
        <div class="panel">
          @for (payment of paymentsAndText().payments; track $index) {
            <finance-item [payment]="payment" />
          }
        </div>
      </section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PaymentsSectionComponent {
  readonly paymentsAndText = input.required<PaymentsAndText>();
  readonly headerBackgroundColor = input<ButtonBackground>('blue');
  readonly hideStickyPosition = input(false);
}
