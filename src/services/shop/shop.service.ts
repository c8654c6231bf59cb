import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { replyData } from '@app/models/common/reply-data';
import type { PosItem } from '@app/models/shop/pos-item';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { PurchasableItems } from '@app/models/shop/purchasable-items';
import { ShopBuilder } from '@app/models/shop/shop.builder';
import { defer, type Observable, of, switchMap } from 'rxjs';

const CACHE_HOURS = 1;

/** What the centre sells online besides its products: memberships, credit, vouchers and tickets. */
@Service()
export class ShopService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly shopBuilder = inject(ShopBuilder);

  /** With a type only that list is asked for, but what is cached comes whole. Null without an answer. */
  getPurchasableItems(type: PurchasableItemType | null = null, forceReload = false): Observable<PurchasableItems | null> {
    return defer(() => {
      const stored = this.localStorageService.getParsedStorageData(StorageKey.PURCHASABLE_ITEMS, true, CACHE_HOURS);
      const cached = this.cacheBuilder.buildPurchasableItems(stored);
      if (cached && !forceReload) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getPurchasableItemsUrl(), { type }).pipe(
        switchMap(async (reply) => {
          const data = replyData(reply);
          if (!data) return null;
          const items = {
            memberships: await this.shopBuilder.buildMembershipAndCreditItem(data['memberships'], PurchasableItemType.MEMBERSHIP),
            credits: await this.shopBuilder.buildMembershipAndCreditItem(data['credits'], PurchasableItemType.CREDIT),
            vouchers: this.shopBuilder.buildVoucherTicketItem(data['vouchers']),
            tickets: this.shopBuilder.buildVoucherTicketItem(data['tickets']),
          };
          if (!type) this.localStorageService.setStringifyStorageData(StorageKey.PURCHASABLE_ITEMS, items);
          return items;
        }),
      );
    });
  }

  showShopSection(purchasables: PurchasableItems | null, posItems: readonly PosItem[]): boolean {
    return [...Object.values(purchasables ?? {}), posItems].some((list) => list.length > 0);
  }
}
