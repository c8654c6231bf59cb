import { inject, Service } from '@angular/core';
import { type NewThing, UnfinishedService } from '@app/core/loading/unfinished.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { FinanceOperationType } from '@app/models/payment/finance-operation-type';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import { FinancialService } from '@app/services/finance/financial.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { PosService } from '@app/services/shop/pos.service';
import { priceText } from '@app/shared/pipes/money/price-text';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { map } from 'rxjs';

const REQUEST_KEYS: Partial<Record<CartItemType, string>> = {
  [CartItemType.CREDIT]: 'credit',
  [CartItemType.TICKET]: 'tickets',
  [CartItemType.VOUCHER]: 'vouchers',
  [CartItemType.ITEM]: 'pos_items',
};

/** Pays things of the shop in one online payment. */
@Service()
export class PayPosSaleCase {
  private readonly datesService = inject(DatesService);
  private readonly financialService = inject(FinancialService);
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly posService = inject(PosService);
  private readonly routingService = inject(RoutingService);
  private readonly unfinishedService = inject(UnfinishedService);

  /** What the centre names in its receipts. */
  readonly anySale: NewThing<FinancePayment> = {
    kind: 'sale',
    list: () => this.financialService.getMyReceipts().pipe(map((receipts) => receipts && receipts.filter(isSale))),
    describe: ({ amount, concept, dateTime }) => {
      const time = `${this.datesService.getShortDate(dateTime)}, ${this.datesService.getTimeInHoursMinutes(dateTime)}`;
      return [concept, priceText(Number(amount)), time].join(' · ');
    },
    onNews: (receipts) => this.takeOutPaid(receipts),
  };

  execute(cart: readonly CartItem[]): Promise<UseCaseResult> {
    const lines = cart.filter(({ quantity }) => quantity > 0);
    const url = this.paymentsService.preparePurchase(saleParams(lines));
    const pick = (came: FinancePayment[]) => lines.flatMap((line) => came.find(({ concept }) => isNamed(concept, line)) ?? []);
    return this.unfinishedService.make(
      this.anySale,
      (attempt) => {
        this.markCart(attempt.had);
        return this.paymentsService.payNew(url, () => this.finish(lines), attempt);
      },
      (came) => {
        this.takeOutPaid(came);
        return { success: pick(came).length === lines.length ? ResponseStatus.SUCCESS : ResponseStatus.PROCESS_CANCELLED };
      },
      pick,
    );
  }

  private markCart(receiptsBefore: CartItem['receiptsBefore']): void {
    if (this.routingService.routeIsAnEntryPoint()) return;
    this.posService.setCartItemsForCache(this.posService.getCartItemsFromCache().map((line) => ({ ...line, receiptsBefore })));
  }

  /** Only lines that were to be paid before the receipt came, and that it names with their quantity. */
  private takeOutPaid(receipts: readonly FinancePayment[]): void {
    if (this.routingService.routeIsAnEntryPoint()) return;
    const cart = this.posService.getCartItemsFromCache();
    const isPaid = (line: CartItem) =>
      receipts.some(({ concept, id }) => line.receiptsBefore?.includes(id) === false && isNamed(concept, line));
    const left = cart.filter((line) => !isPaid(line));
    if (left.length < cart.length) this.posService.setCartItemsForCache(left);
  }

  private finish(lines: readonly CartItem[]): void {
    const items = lines.flatMap(({ id, name, quantity }) =>
      Array.from({ length: quantity }, () => ({ item_id: String(id), item_name: name })),
    );
    const total = lines.reduce((sum, { price, quantity }) => sum + price * quantity, 0);
    this.googleAnalyticsService.trackPurchase(items, roundToCents(total));
    this.empty(lines);
  }

  /** On a public page somebody else pays than the member whose cart lies on this device. */
  private empty(lines: readonly CartItem[]): void {
    if (!this.routingService.routeIsAnEntryPoint()) this.posService.removePaidItems(lines);
  }
}

function saleParams(lines: readonly CartItem[]): Record<string, number> {
  const params = lines.flatMap(({ id, quantity, type }, index) => {
    const line = REQUEST_KEYS[type] && `${REQUEST_KEYS[type]}[${index}]`;
    return line ? Object.entries({ [`${line}[id]`]: id, [`${line}[quantity]`]: quantity }) : [];
  });
  return Object.fromEntries(params);
}

const isSale = ({ operationType }: FinancePayment): boolean => operationType === FinanceOperationType.SALE;

/** A receipt says "2 × Pala" or "20 €", and the cart "Pala" or "20€". */
function isNamed(concept: string, { name, quantity }: CartItem): boolean {
  const [, count = 1, what = ''] = /^(?:(\d+)\s*[x×]\s)?(.*)$/i.exec(concept) ?? [];
  const bare = (text: string) => text.replace(/\s/g, '');
  return Number(count) === quantity && bare(what) === bare(name);
}
