import { inject, Service } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { environment } from '@app/environments/environment';
import { ResponseStatus } from '@app/models/common/enumerations';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancialService } from '@app/services/finance/financial.service';
import { PaymentsService, PREPARE_PAYMENTS_URL } from '@app/services/payments/payments.service';
import { PosService } from '@app/services/shop/pos.service';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import type { UseCaseResult } from '../use-case-result';

const REQUEST_KEYS: Partial<Record<CartItemType, string>> = {
  [CartItemType.CREDIT]: 'credit',
  [CartItemType.TICKET]: 'tickets',
  [CartItemType.VOUCHER]: 'vouchers',
  [CartItemType.ITEM]: 'pos_items',
};

interface OpenSale {
  idUser: number;
  lines: readonly CartItem[];
  receiptsBefore: readonly FinancePayment[];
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
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly posService = inject(PosService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  /** A payment page that was closed before its message came, while nobody could say whether the money has arrived. */
  private openSale: OpenSale | null = null;

  /** API_ERROR says that it is not known whether an earlier payment, or this one, was made. */
  async execute(lines: readonly CartItem[]): Promise<SaleResult> {
    const { idUser } = this.loggedSessionService.getMyIds();
    const receiptsBefore = await this.loadReceipts();
    if (!receiptsBefore) return { success: ResponseStatus.API_ERROR, lines };
    const earlier = this.openSale;
    this.openSale = null;
    if (earlier?.idUser === idUser && hasArrived(earlier, receiptsBefore)) return this.finishSale(earlier.lines);

    const session = sessionIdentity.current;
    let sale: SaleResult | null = null;
    // The payment page may send its message more than once, and stays open after it.
    await this.paymentsService.payOnline(this.buildUrl(lines), null, () => {
      if (session === sessionIdentity.current) sale ??= this.finishSale(lines);
    });
    if (sale) return sale;
    if (session !== sessionIdentity.current) return { success: ResponseStatus.PROCESS_CANCELLED, lines };
    const openSale = { idUser, lines, receiptsBefore };
    const receiptsNow = await this.loadReceipts();
    if (!receiptsNow) {
      this.openSale = openSale;
      await this.dialogService.showErrorMessage(this.translateService.instant('payment_not_checked'));
      return { success: ResponseStatus.API_ERROR, lines };
    }
    if (hasArrived(openSale, receiptsNow)) return this.finishSale(lines);
    return { success: ResponseStatus.PROCESS_CANCELLED, lines };
  }

  private loadReceipts(): Promise<FinancePayment[] | null> {
    return firstValueFrom(withLoader(this.loaderService, this.financialService.getMyReceipts()));
  }

  private buildUrl(lines: readonly CartItem[]): string {
    const { idApplication, idUser } = this.loggedSessionService.getMyIds();
    const items = lines.flatMap(({ id, quantity, type }, index) => {
      const line = REQUEST_KEYS[type] && `${REQUEST_KEYS[type]}[${index}]`;
      return line ? Object.entries({ [`${line}[id]`]: id, [`${line}[quantity]`]: quantity }) : [];
    });
    return this.paymentsService.buildUrl(PREPARE_PAYMENTS_URL, {
      id_application: idApplication,
      id_user: idUser,
      mobile: true,
      platform: environment.apiCredentials.u,
      ...Object.fromEntries(items),
    });
  }

  private finishSale(lines: readonly CartItem[]): SaleResult {
    const items = lines.flatMap(({ id, name, quantity }) =>
      Array.from({ length: quantity }, () => ({ item_id: String(id), item_name: name })),
    );
    this.googleAnalyticsService.trackPurchase(items, totalOf(lines));
    // On a public page somebody else pays than the member whose cart lies on this device.
    if (!this.routingService.routeIsAnEntryPoint()) this.posService.removePaidItems(lines);
    return { success: ResponseStatus.SUCCESS, lines };
  }
}

/** Whether new receipts, one for all or one a line, come to the total. Something else may have been paid meanwhile. */
function hasArrived({ lines, receiptsBefore }: OpenSale, receiptsNow: readonly FinancePayment[]): boolean {
  const before = new Set(receiptsBefore.map(({ id }) => id));
  const amounts = receiptsNow.filter(({ id }) => !before.has(id)).map(({ amount }) => Number(amount));
  const sum = amounts.reduce((one, other) => one + other, 0);
  return amounts.length > 0 && [sum, ...amounts].some((amount) => roundToCents(amount) === totalOf(lines));
}
