import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import type { MyIds } from '@app/models/accounts/my-ids';
import { readNumber } from '@app/models/common/read';
import { replyData, withData } from '@app/models/common/reply-data';
import type { PosItem } from '@app/models/shop/pos-item';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { PurchasableItems } from '@app/models/shop/purchasable-items';
import type { PurchasableMembership } from '@app/models/shop/purchasable-membership';
import type { PurchasableTicket } from '@app/models/shop/purchasable-ticket';
import type { PurchasableVoucher } from '@app/models/shop/purchasable-voucher';
import { defer, map, type Observable, of, switchMap, firstValueFrom } from 'rxjs';
import { ShopBuilder } from './shop.builder';

const CACHE_HOURS = 1;
const ONLY_SOLD_AT_CENTER = 2;

/** What the centre sells online besides its products: memberships, credit, vouchers and tickets. */
@Service()
export class ShopService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly applicationService = inject(ApplicationService);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly routingService = inject(RoutingService);
  private readonly shopBuilder = inject(ShopBuilder);
  private readonly toasterService = inject(ToasterService);

  /** With a type only that list is asked for, but what is cached comes whole. Null without an answer. */
  getPurchasableItems(type: PurchasableItemType | null = null, forceReload = false): Observable<PurchasableItems | null> {
    return defer(() => {
      // What is stored belongs to the device's member, not to the visitor of a public page.
      const isForVisitor = this.routingService.routeIsAnEntryPoint();
      const stored = this.localStorageService.getParsedStorageData(StorageKey.PURCHASABLE_ITEMS, true, CACHE_HOURS);
      const cached = this.cacheBuilder.buildPurchasableItems(stored);
      if (cached && !forceReload && !isForVisitor) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getPurchasableItemsUrl(), { type }).pipe(
        switchMap(async (reply) => {
          const data = replyData(reply);
          if (!data) return null;
          // Credit is stored under its amount, with the currency.
          if (data['credits']?.length) await firstValueFrom(this.applicationService.getApplicationData());
          const items = {
            memberships: this.shopBuilder.buildMembershipAndCreditItem(data['memberships'], PurchasableItemType.MEMBERSHIP),
            credits: this.shopBuilder.buildMembershipAndCreditItem(data['credits'], PurchasableItemType.CREDIT),
            vouchers: this.shopBuilder.buildVoucherTicketItem(data['vouchers']),
            tickets: this.shopBuilder.buildVoucherTicketItem(data['tickets']),
          };
          if (!type && !isForVisitor) this.localStorageService.setStringifyStorageData(StorageKey.PURCHASABLE_ITEMS, items);
          return items;
        }),
      );
    });
  }

  /** The ways to pay one membership; null without an answer. */
  getMembershipPaymentOptions(idMembership: number): Observable<PurchasableMembership | null> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_membership: idMembership });
    return this.authService
      .callAsMember(this.apiRoutes.getMembershipPaymentOptionsUrl(), params)
      .pipe(map(withData((data) => this.shopBuilder.buildPurchasableMembership(data, idMembership))));
  }

  /** What the member may buy of a ticket; null without an answer. One that only the centre sells comes too, with a toast. */
  getTicketPurchaseCondition(idTicket: number): Observable<PurchasableTicket | null> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_ticket: idTicket });
    return this.authService.callAsMember(this.apiRoutes.getTicketPurchaseConditionUrl(), params).pipe(
      map((reply) => {
        const isOnlySoldAtCenter = readNumber(reply?.['data']?.error) === ONLY_SOLD_AT_CENTER;
        if (isOnlySoldAtCenter) this.toasterService.showErrorMessage('ticketCannotBeBoughtOnline');
        const data = isOnlySoldAtCenter ? reply!['data'] : replyData(reply);
        return data && this.shopBuilder.buildPurchasableTicket(data, idTicket);
      }),
    );
  }

  /** What the member may buy of a voucher; null without an answer. */
  getVoucherPurchaseCondition(idVoucher: number): Observable<PurchasableVoucher | null> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_voucher: idVoucher });
    return this.authService
      .callAsMember(this.apiRoutes.getVoucherPurchaseConditionUrl(), params)
      .pipe(map(withData((data) => this.shopBuilder.buildPurchasableVoucher(data, idVoucher))));
  }

  showShopSection(purchasables: PurchasableItems | null, posItems: readonly PosItem[]): boolean {
    return [...Object.values(purchasables ?? {}), posItems].some((list) => list.length > 0);
  }
}
