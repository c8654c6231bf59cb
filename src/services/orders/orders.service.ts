import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import type { Page } from '@app/core/loading/load-pages';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { parseDate } from '@app/models/common/parse-date';
import { readList, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData } from '@app/models/common/reply-data';
import type { OrderDetails, OrderSummary } from '@app/models/orders/order';
import { ModalService } from '@app/shared/modals/modal.service';
import { map, type Observable } from 'rxjs';
import { OrderBuilder } from './order.builder';

/** The server's. A shorter page is the last. */
const PAGE_SIZE = 15;

/** What the member bought in the shop and picks up at the centre. Null stands for no answer. */
@Service()
export class OrdersService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly datesService = inject(DatesService);
  private readonly modalService = inject(ModalService);
  private readonly orderBuilder = inject(OrderBuilder);

  getPartiallyAndNoPickUpOrders(): Observable<OrderSummary[] | null> {
    return this.ask(({ idUser }) => this.apiRoutes.getNotDeliveredOrdersUrl(idUser), { id_application: null }).pipe(
      map((data) => data && this.buildSummaries(readList(data['orders']))),
    );
  }

  /** From the newest back; the date is that of the last order so far. One that can't be read counts too: older ones may follow. */
  getPickUpOrders(date = ''): Observable<Page<OrderSummary> | null> {
    return this.ask(({ idUser }) => this.apiRoutes.getDeliveredOrdersUrl(idUser), {
      id_application: null,
      date: date || null,
    }).pipe(
      map((data) => {
        if (!data) return null;
        const orders = readList(data['orders']);
        const last = readText(orders.at(-1)?.['timestamp']);
        const hasMore = orders.length >= PAGE_SIZE && last !== '';
        const next = hasMore ? this.datesService.getYearMonthDateTimestamp(parseDate(last)) : null;
        return { rows: this.buildSummaries(orders), next };
      }),
    );
  }

  getOrderDetails(orderNumber: string): Observable<OrderDetails | null> {
    return this.ask(() => this.apiRoutes.getOrder(encodeURI(orderNumber))).pipe(
      map((data) => (data?.['order'] ? this.orderBuilder.buildOrderDetails(data['order']) : null)),
    );
  }

  openPickUpQrModal(qrContent: string, orderNumber: string): Promise<void> {
    return this.modalService.createQRModal(qrContent, orderNumber);
  }

  /** The address names the member or the order; the lists don't take the centre either. */
  private ask(url: (ids: MyIds) => string, params: ApiParams = {}): Observable<Reply | null> {
    return this.authService
      .callAsMember(url, (ids) => ({ id_user: null, ...asAuthor(ids), ...params }), ApiMethod.GET)
      .pipe(map(replyData));
  }

  private buildSummaries(orders: readonly Reply[]): OrderSummary[] {
    return orders.flatMap((order) => this.orderBuilder.buildDTOFromApi(order) ?? []);
  }
}
