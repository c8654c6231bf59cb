import { inject, Service } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { DatesService } from '@app/core/time/dates.service';
import { AppModule } from '@app/models/center/app-data';
import type { OrderDetails } from '@app/models/orders/order';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import { FinancialService } from '@app/services/finance/financial.service';
import { OrdersService } from '@app/services/orders/orders.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import {
  type PurchaseResult,
  type Purchases,
  PurchasesService,
  type UnfinishedPurchase,
} from '@app/services/payments/purchases.service';
import { PosService } from '@app/services/shop/pos.service';
import { TicketsService } from '@app/services/vouchers/tickets.service';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { priceText } from '@app/shared/pipes/money/price-text';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';

const REQUEST_KEYS: Partial<Record<CartItemType, string>> = {
  [CartItemType.CREDIT]: 'credit',
  [CartItemType.TICKET]: 'tickets',
  [CartItemType.VOUCHER]: 'vouchers',
  [CartItemType.ITEM]: 'pos_items',
};

const totalOf = (lines: readonly CartItem[]) =>
  roundToCents(lines.reduce((sum, { price, quantity }) => sum + price * quantity, 0));

/** Pays things of the shop in one online payment. */
@Service()
export class PayPosSaleCase {
  private readonly applicationService = inject(ApplicationService);
  private readonly datesService = inject(DatesService);
  private readonly financialService = inject(FinancialService);
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly ordersService = inject(OrdersService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly posService = inject(PosService);
  private readonly purchasesService = inject(PurchasesService);
  private readonly routingService = inject(RoutingService);
  private readonly ticketsService = inject(TicketsService);
  private readonly translateService = inject(TranslateService);
  private readonly vouchersService = inject(VouchersService);

  /** `purchases` is a load that asks `look`. */
  async execute(purchases: Load<Purchases>, lines: readonly CartItem[]): Promise<PurchaseResult<CartItem[]>> {
    const what = lines
      .filter(({ quantity }) => quantity > 0)
      .map(({ id, name, price, quantity, type }) => ({ id, name, price, quantity, type }));
    const sale = { key: StorageKey.OPEN_SALE, what, onPaid: (paid: CartItem[]) => this.finish(paid) };
    const url = this.paymentsService.preparePurchase(saleParams(what));
    return (await this.purchasesService.findEarlier(purchases, sale)) ?? this.purchasesService.pay(purchases, url, sale);
  }

  /** A sale becomes an order, or where the centre has none a voucher or a ticket. */
  async look(): Promise<Purchases | null> {
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    if (!center) return null;
    const sale = this.purchasesService.getUnfinished<CartItem[]>(StorageKey.OPEN_SALE);
    return center.hasModule(AppModule.POS) ? this.lookAtOrders(sale) : this.lookAtHoldings(sale);
  }

  private async lookAtOrders(sale: UnfinishedSale): Promise<Purchases | null> {
    const [waiting, pickedUp] = await Promise.all([
      firstValueFrom(this.ordersService.getPartiallyAndNoPickUpOrders()),
      firstValueFrom(this.ordersService.getPickUpOrders()),
    ]);
    if (!waiting || !pickedUp) return null;
    const orders = [...waiting, ...pickedUp.rows].map(({ id, orderNumber }) => ({ id: `order ${id}`, orderNumber }));
    const known = orders.map(({ id }) => id);
    for (const { id, orderNumber } of sale ? orders.filter((order) => !sale.known.includes(order.id)) : []) {
      const order = await firstValueFrom(this.ordersService.getOrderDetails(orderNumber));
      if (!order) return null;
      if (isOrderOf(order, sale!.what)) return { known, proof: { id } };
    }
    return { known, proof: null };
  }

  private async lookAtHoldings(sale: UnfinishedSale): Promise<Purchases | null> {
    const [vouchers, tickets, receipts] = await Promise.all([
      firstValueFrom(this.vouchersService.getMyVouchers()),
      firstValueFrom(this.ticketsService.getMyTickets()),
      firstValueFrom(this.financialService.getMyReceipts()),
    ]);
    if (!vouchers || !tickets || !receipts) return null;
    const holdings = [
      ...vouchers.map(({ id, idVoucher }) => ({ id: `voucher ${id}`, type: CartItemType.VOUCHER, idSold: idVoucher })),
      ...tickets.map(({ idTicketUser, idTicket }) => ({
        id: `ticket ${idTicketUser}`,
        type: CartItemType.TICKET,
        idSold: idTicket,
      })),
    ];
    const payments = receipts.map((receipt) => ({ ...receipt, id: `receipt ${receipt.id}` }));
    const known = [...holdings, ...payments].map(({ id }) => id);
    if (!sale) return { known, proof: null };
    const isNew = ({ id }: { id: string }) => !sale.known.includes(id);
    const isSold = ({ type, idSold }: (typeof holdings)[number]) =>
      sale.what.some((line) => line.type === type && line.id === idSold);
    const bought = holdings.find((one) => isNew(one) && isSold(one));
    if (bought || sale.what.some(({ type }) => type !== CartItemType.CREDIT)) return { known, proof: bought ?? null };
    // Credit leaves nothing but a receipt, and that may be of anything.
    const receipt = payments.find((payment) => isNew(payment) && Number(payment.amount) === totalOf(sale.what));
    if (!receipt) return { known, proof: null };
    const [amount, date] = [
      priceText(totalOf(sale.what)),
      this.datesService.getDateMonthYearAndTimeNumericFormat(receipt.dateTime, true),
    ];
    return {
      known,
      proof: { id: receipt.id, question: this.translateService.instant('credit_paid_question', { amount, date }) },
    };
  }

  private finish(lines: readonly CartItem[]): void {
    const items = lines.flatMap(({ id, name, quantity }) =>
      Array.from({ length: quantity }, () => ({ item_id: String(id), item_name: name })),
    );
    this.googleAnalyticsService.trackPurchase(items, totalOf(lines));
    // On a public page somebody else pays than the member whose cart lies on this device.
    if (!this.routingService.routeIsAnEntryPoint()) this.posService.removePaidItems(lines);
  }
}

type UnfinishedSale = UnfinishedPurchase<CartItem[]> | null;

function saleParams(lines: readonly CartItem[]): Record<string, number> {
  const params = lines.flatMap(({ id, quantity, type }, index) => {
    const line = REQUEST_KEYS[type] && `${REQUEST_KEYS[type]}[${index}]`;
    return line ? Object.entries({ [`${line}[id]`]: id, [`${line}[quantity]`]: quantity }) : [];
  });
  return Object.fromEntries(params);
}

/** Names may be written in another way. */
function isOrderOf({ items, totalPrice }: OrderDetails, lines: readonly CartItem[]): boolean {
  const quantities = (list: readonly { quantity: number }[]) =>
    list
      .map(({ quantity }) => quantity)
      .sort((one, other) => one - other)
      .join();
  return quantities(items) === quantities(lines) && roundToCents(totalPrice) === totalOf(lines);
}
