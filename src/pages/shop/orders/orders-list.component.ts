/*
 * Shows a titled group of orders, hands a click on one to the parent as its order number and runs
 * the receipt downloads itself. Each download keeps the order's id in a signal while it runs,
 * which tells the template which orders are busy.
 */
import { Component, inject, input, output, signal } from '@angular/core';
import { DownloadService } from '@app/core/files/download.service';
import { OrderStatus, type OrderSummary } from '@app/models/orders/order';
import { FinancialService } from '@app/services/finance/financial.service';
import { OrdersService } from '@app/services/orders/orders.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslateService } from '@ngx-translate/core';
import { StackedDateComponent } from './stacked-date.component';

/** Orders in one state. At the counter the code is what counts; later the receipt. */
@Component({
  selector: 'orders-list',
  imports: [IonSpinner, SharedComponentsModule, StackedDateComponent],
  templateUrl: './orders-list.component.html',
  styleUrls: ['../../../shared/components/rows/tap.css', './pick-up-code.css', './orders-list.component.css'],
})
export class OrdersListComponent {
  private readonly downloadService = inject(DownloadService);
  private readonly translateService = inject(TranslateService);

  protected readonly financialService = inject(FinancialService);
  protected readonly ordersService = inject(OrdersService);

  readonly orders = input.required<readonly OrderSummary[]>();
  readonly title = input('');

  /** The order's number. */
  readonly clickOnOrder = output<string>();

  /**
   * A set and not a flag, since receipts of several orders can download at once. Each change makes
   * a new set, because a signal compares by identity and would not notice one altered in place.
   */
  protected readonly idOrdersDownloadingReceipt = signal<ReadonlySet<number>>(new Set());

  protected readonly OrderStatus = OrderStatus;

  protected async downloadReceipt({ id, receiptUrl }: OrderSummary): Promise<void> {
    this.idOrdersDownloadingReceipt.update((ids) => new Set([...ids, id]));
    // The address of a receipt carries a query already.
    const name = `${this.translateService.instant('order')} #${id}`;
    // An address ending in `?a=1` becomes `?a=1&format=pdf`. `finally` clears the busy mark after
    // success and failure alike, and a failure still reaches the caller.
    await this.downloadService.downloadFileByUrl(`${receiptUrl}&format=pdf`, name, '.pdf').finally(() => {
      // Starts from the current set, so ids added in the meantime stay: {3, 5} without 3 leaves
      // {5}.
      this.idOrdersDownloadingReceipt.update((ids) => new Set([...ids].filter((other) => other !== id)));
    });
  }
}
