import { inject, Service } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { StorageKey } from '@app/core/storage/storage-key';
import { ResponseStatus } from '@app/models/common/enumerations';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancialService } from '@app/services/finance/financial.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { PosService } from '@app/services/shop/pos.service';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import type { UseCaseResult } from '@app/models/common/use-case-result';

const REQUEST_KEYS: Partial<Record<CartItemType, string>> = {
  [CartItemType.CREDIT]: 'credit',
  [CartItemType.TICKET]: 'tickets',
  [CartItemType.VOUCHER]: 'vouchers',
  [CartItemType.ITEM]: 'pos_items',
};

/** A sale whose payment page was opened, and whose end is not known. */
interface OpenSale {
  idUser: number;
  lines: readonly CartItem[];
  receiptsBefore: readonly FinancePayment['id'][];
}

const totalOf = (lines: readonly CartItem[]) =>
  roundToCents(lines.reduce((sum, { price, quantity }) => sum + price * quantity, 0));

export interface SaleResult extends UseCaseResult {
  /** What was paid: that of an earlier payment, when only now its end is known. */
  lines: readonly CartItem[];
}

/** Pays things of the shop in one online payment. */
@Service()
export class PayPosSaleCase {
  private readonly dialogService = inject(DialogService);
  private readonly financialService = inject(FinancialService);
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly posService = inject(PosService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  /** API_ERROR says that it is not known whether an earlier payment, or this one, was made. */
  async execute(lines: readonly CartItem[]): Promise<SaleResult> {
    const { idUser } = this.loggedSessionService.getMyIds();
    const receipts = await this.loadReceipts();
    if (!receipts) return { success: ResponseStatus.API_ERROR, lines };
    const earlier = this.localStorageService.getParsedStorageData<OpenSale>(StorageKey.OPEN_SALE, true);
    if (earlier?.idUser === idUser && hasArrived(earlier, receipts)) return this.finishSale(earlier.lines);

    const session = sessionIdentity.current;
    const openSale: OpenSale = { idUser, lines, receiptsBefore: receipts.map(({ id }) => id) };
    // The device may end the app while the member approves the payment in that of the bank.
    this.localStorageService.setStringifyStorageData(StorageKey.OPEN_SALE, openSale);
    let sale: SaleResult | null = null;
    // The payment page may send its message more than once, and stays open after it.
    await this.paymentsService.payOnline(this.paymentsService.preparePurchase(saleParams(lines)), null, () => {
      if (session === sessionIdentity.current) sale ??= this.finishSale(lines);
    });
    if (sale) return sale;
    if (session !== sessionIdentity.current) return { success: ResponseStatus.PROCESS_CANCELLED, lines };
    const receiptsNow = await this.loadReceipts();
    if (!receiptsNow) {
      await this.dialogService.showErrorMessage(this.translateService.instant('payment_not_checked'));
      return { success: ResponseStatus.API_ERROR, lines };
    }
    if (hasArrived(openSale, receiptsNow)) return this.finishSale(lines);
    this.localStorageService.removeStorageData(StorageKey.OPEN_SALE);
    return { success: ResponseStatus.PROCESS_CANCELLED, lines };
  }

  private loadReceipts(): Promise<FinancePayment[] | null> {
    return firstValueFrom(withLoader(this.loaderService, this.financialService.getMyReceipts()));
  }

  private finishSale(lines: readonly CartItem[]): SaleResult {
    this.localStorageService.removeStorageData(StorageKey.OPEN_SALE);
    const items = lines.flatMap(({ id, name, quantity }) =>
      Array.from({ length: quantity }, () => ({ item_id: String(id), item_name: name })),
    );
    this.googleAnalyticsService.trackPurchase(items, totalOf(lines));
    // On a public page somebody else pays than the member whose cart lies on this device.
    if (!this.routingService.routeIsAnEntryPoint()) this.posService.removePaidItems(lines);
    return { success: ResponseStatus.SUCCESS, lines };
  }
}

function saleParams(lines: readonly CartItem[]): Record<string, number> {
  const params = lines.flatMap(({ id, quantity, type }, index) => {
    const line = REQUEST_KEYS[type] && `${REQUEST_KEYS[type]}[${index}]`;
    return line ? Object.entries({ [`${line}[id]`]: id, [`${line}[quantity]`]: quantity }) : [];
  });
  return Object.fromEntries(params);
}

/** Whether new receipts, one for all or one a line, come to the total. Something else may have been paid meanwhile. */
function hasArrived({ lines, receiptsBefore }: OpenSale, receiptsNow: readonly FinancePayment[]): boolean {
  const amounts = receiptsNow.filter(({ id }) => !receiptsBefore.includes(id)).map(({ amount }) => Number(amount));
  const sum = amounts.reduce((one, other) => one + other, 0);
  return amounts.length > 0 && [sum, ...amounts].some((amount) => roundToCents(amount) === totalOf(lines));
}
