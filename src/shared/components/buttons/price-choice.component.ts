import { Component, computed, inject, input, model } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { PaymentOption } from '@app/models/payment/payment-option';
import { PricePipe } from '@app/shared/pipes/money/price.pipe';

/** The price in an action bar. Where a booking can be paid in several ways, a tap offers them in this order. */
@Component({
  selector: 'price-choice',
  imports: [PricePipe],
  template: `
    @if (prices().length > 1) {
      <button type="button" class="action-bar__price standing" (click)="choose()">
        {{ price() | price }}
        <i class="fal fa-chevron-up" aria-hidden="true"></i>
      </button>
    } @else {
      <span class="action-bar__price standing">{{ price() | price }}</span>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PriceChoiceComponent {
  private readonly dialogService = inject(DialogService);
  private readonly utilitiesService = inject(UtilitiesService);

  readonly prices = input.required<readonly { mode: PaymentOption; price: number }[]>();
  readonly paymentMode = model.required<PaymentOption>();

  protected readonly price = computed(
    () => (this.prices().find(({ mode }) => mode === this.paymentMode()) ?? this.prices()[0])?.price,
  );

  protected async choose(): Promise<void> {
    const items = this.prices().map(({ mode, price }) => this.utilitiesService.buildPriceItem(mode, price));
    const mode = await this.dialogService.openPriceDialog(items);
    if (mode !== undefined) this.paymentMode.set(mode);
  }
}
