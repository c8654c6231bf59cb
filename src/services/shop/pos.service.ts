import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ApplicationService } from '@app/core/session/application.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { SortService } from '@app/core/time/sort.service';
import { AppModule } from '@app/models/center/app-data';
import { readList } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import type { CartItem } from '@app/models/shop/cart-item';
import { PosBuilder } from '@app/models/shop/pos.builder';
import type { PosItem } from '@app/models/shop/pos-item';
import { defer, map, type Observable, of } from 'rxjs';

/** The products of the centre's shop, and the member's cart on this device. */
@Service()
export class PosService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly posBuilder = inject(PosBuilder);
  private readonly sortService = inject(SortService);

  /** Null without an answer. */
  getItems(forceReload = false): Observable<PosItem[] | null> {
    return defer(() => {
      if (!ApplicationService.hasModule(AppModule.POS)) return of([]);
      const cached = this.cacheBuilder.buildPOSItems(this.localStorageService.getParsedStorageData(StorageKey.POS_ITEMS, true));
      if (cached && !forceReload) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getPosItemsUrl(), asAuthor, ApiMethod.GET).pipe(
        map((reply) => {
          const data = replyData(reply);
          if (!data) return null;
          const items = this.sortService.sortByName(readList(data['items']).map((item) => this.posBuilder.buildPOSItem(item)));
          this.localStorageService.setStringifyStorageData(StorageKey.POS_ITEMS, items);
          return items;
        }),
      );
    });
  }

  addItemToCart(item: CartItem): void {
    const cart = this.getCartItemsFromCache();
    const line = cart.find(({ id, type }) => id === item.id && type === item.type);
    if (line) line.quantity += item.quantity;
    else cart.push(item);
    this.setCartItemsForCache(cart);
  }

  getCartItemsFromCache(): CartItem[] {
    return this.cacheBuilder.buildCartItems(this.localStorageService.getParsedStorageData(StorageKey.CART_ITEMS));
  }

  setCartItemsForCache(items: CartItem[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.CART_ITEMS, items);
  }
}
