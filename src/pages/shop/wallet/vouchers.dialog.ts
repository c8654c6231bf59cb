/*
 * Lists the member's vouchers with the slots left out of the total, and leads from the title to
 * the page of all vouchers and from a row to the page of one. Both ways close the dialogs first
 * and then navigate. The title and the button to buy more stand outside `load-state`, so they can
 * be used while the list loads or after it failed.
 */
import { Component, inject } from '@angular/core';
import { MatDialog, MatDialogTitle } from '@angular/material/dialog';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { TranslatePipe } from '@ngx-translate/core';
import { BuyMoreComponent } from './buy-more.component';

/** The vouchers that still count, each with its page behind it. */
@Component({
  selector: 'vouchers-dialog',
  imports: [BuyMoreComponent, LoadStateComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>
      <button type="button" (click)="goToMyVouchers()">
        {{ 'your_vouchers' | translate }}
        <i class="fal fa-chevron-right" aria-hidden="true"></i>
      </button>
    </h2>
    <load-state failure="load_failed.vouchers" shape="rows" [of]="vouchers">
      <ul>
        @for (voucher of vouchers.value(); track voucher.id) {
          <li>
            <button type="button" (click)="goToUserVoucher(voucher.id)">
              <span class="name">{{ voucher.name }}</span>
              <span class="badge" [class.alert__badge]="voucher.isRunningOut()">
                {{ voucher.remainingSlots }}/{{ voucher.totalSlots }}
              </span>
            </button>
          </li>
        }
      </ul>
    </load-state>
    <buy-more [type]="VOUCHER" />
  `,
  styleUrl: './wallet-dialog.css',
  styles: `
    h2 button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      width: 100%;
      min-height: var(--tap-size);
      padding: 0;
      border: 0;
      background: none;
      color: inherit;
      font: inherit;
      cursor: pointer;
    }

    i {
      font-size: 16px;
    }
  `,
})
export class VouchersDialog {
  private readonly dialog = inject(MatDialog);
  private readonly routingService = inject(RoutingService);
  private readonly vouchersService = inject(VouchersService);

  /**
   * Has no `params`, as the request depends on no input. A voucher with 3 of 10 slots left shows
   * as 3/10 in its row.
   */
  protected readonly vouchers = load({ ask: () => this.vouchersService.getMyVouchers(true) });

  /**
   * Kept as a field for the template; `buy-more` uses it to pick the label `buy_more_vouchers` and
   * to know what to offer.
   */
  protected readonly VOUCHER = PurchasableItemType.VOUCHER;

  protected goToMyVouchers(): void {
    // Dialogs lie in an overlay outside the routed page, so a change of route by itself could
    // leave them open on top of the new page.
    this.dialog.closeAll();
    this.routingService.goToMyVouchers();
  }

  /**
   * Receives the `voucher.id` of the tapped row, the same value that tracks the rows: a tap on
   * voucher 7 leads to the page of voucher 7.
   */
  protected goToUserVoucher(id: number): void {
    this.dialog.closeAll();
    this.routingService.goToUserVoucher(id);
  }
}
