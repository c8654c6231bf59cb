/*
 * Renders one button that starts the sale for the given type: `type` picks the label and is also
 * the argument of `buy`. While `buy` is running the button is disabled and a spinner takes the
 * place of the plus, so a second tap does not start it again.
 */
import { Component, input } from '@angular/core';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { showOffers } from '../item-sheet/show-offers';

/**
 * Partial, because only these three types have a label. The `!` in the template relies on that, so
 * a dialog that passes a further type needs an entry here first. CREDIT, for example, gives the
 * text for `buy_more_credits`.
 */
const TEXTS: Partial<Record<PurchasableItemType, string>> = {
  [PurchasableItemType.CREDIT]: 'buy_more_credits',
  [PurchasableItemType.TICKET]: 'buy_more_tickets',
  [PurchasableItemType.VOUCHER]: 'buy_more_vouchers',
};

/** The last line of a wallet dialog: shows what is on sale in its place. */
@Component({
  selector: 'buy-more',
  imports: [IonSpinner, TranslatePipe],
  template: `
    <button type="button" [disabled]="buy.isRunning()" (click)="buy(type())">
      <span class="disc">
        @if (buy.isRunning()) {
          <ion-spinner [attr.aria-label]="'loading' | translate" />
        } @else {
          <i class="fal fa-plus" aria-hidden="true"></i>
        }
      </span>
      {{ TEXTS[type()]! | translate }}
    </button>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      width: 100%;
      min-height: 52px;
      margin-block-start: var(--space-2);
      padding: 0;
      border: 0;
      background: none;
      color: var(--color-accent);
      font: inherit;
      font-weight: var(--weight-bold);
      text-align: start;
      cursor: pointer;
    }

    .disc {
      display: grid;
      flex: none;
      place-items: center;
      width: 36px;
      height: 36px;
      border-radius: 50%;
      background: var(--color-accent);
      color: var(--color-on-accent);
      font-size: 20px;
    }

    ion-spinner {
      width: 20px;
      color: inherit;
    }
  `,
})
export class BuyMoreComponent {
  readonly type = input.required<PurchasableItemType>();

  /**
   * Serves as both the function that the click calls and the source of the running state.
   */
  protected readonly buy = showOffers();
  /**
   * Makes the constant above the class visible to the template, which sees only members.
   */
  protected readonly TEXTS = TEXTS;
}
