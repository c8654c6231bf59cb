import { computed, inject, Service, untracked } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ApplicationService } from '@app/core/session/application.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { SortService } from '@app/core/time/sort.service';
import { AppModule } from '@app/models/center/app-data';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData } from '@app/models/common/reply-data';
import type { CartItem, CartItemType } from '@app/models/shop/cart-item';
import { PosBuilder } from '@app/models/shop/pos.builder';
import { PosCategory } from '@app/models/shop/pos-category';
import type { PosItem } from '@app/models/shop/pos-item';
import { map, type Observable, of } from 'rxjs';

/** The products of the centre's shop, and the member's cart on this device. Null stands for no answer. */
@Service()
export class PosService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly applicationService = inject(ApplicationService);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly posBuilder = inject(PosBuilder);
  private readonly sortService = inject(SortService);

  /** The stored cart, also after a change by another tab. */
  readonly cart = computed(() => {
    LocalStorageService.follow(StorageKey.CART_ITEMS);
    return untracked(() => this.getCartItemsFromCache());
  });

  getCategories(forceReload = false): Observable<PosCategory[] | null> {
    return this.getList({
      key: StorageKey.POS_CATEGORIES,
      cached: () =>
        this.cacheBuilder.buildPOSCategories(this.localStorageService.getParsedStorageData(StorageKey.POS_CATEGORIES, true)),
      url: this.apiRoutes.getPosCategoriesUrl(),
      build: (data) => readList(data['categories']).map(buildCategory),
      forceReload,
    });
  }

  getItems(forceReload = false): Observable<PosItem[] | null> {
    return this.getList({
      key: StorageKey.POS_ITEMS,
      cached: () => this.getPosItemsFromCache(),
      url: this.apiRoutes.getPosItemsUrl(),
      build: (data) => readList(data['items']).map((item) => this.posBuilder.buildPOSItem(item)),
      forceReload,
    });
  }

  /** Asks the server each time, and brings the stored list up to date. */
  getItem(idItem: number): Observable<PosItem | null> {
    return this.authService.callAsMember(this.apiRoutes.getPosItemUrl(idItem), asAuthor, ApiMethod.GET).pipe(
      map((reply) => {
        const data = replyData(reply)?.['item'];
        if (!data) return null;
        const item = this.posBuilder.buildPOSItem(data);
        const stored = this.getPosItemsFromCache();
        if (stored?.some(({ id }) => id === item.id)) {
          const items = stored.map((one) => (one.id === item.id ? item : one));
          this.localStorageService.setStringifyStorageData(StorageKey.POS_ITEMS, items);
        }
        return item;
      }),
    );
  }

  /** The products of the last 24 hours, if any were loaded. */
  getPosItemsFromCache(): PosItem[] | undefined {
    return this.cacheBuilder.buildPOSItems(this.localStorageService.getParsedStorageData(StorageKey.POS_ITEMS, true));
  }

  addItemToCart(item: CartItem): void {
    const cart = this.getCartItemsFromCache();
    const line = cart.find((one) => isSameLine(one, item));
    if (line) line.quantity += item.quantity;
    else cart.push(item);
    this.setCartItemsForCache(cart);
  }

  /** Takes out what was paid, and leaves what was added meanwhile. */
  removePaidItems(paid: readonly CartItem[]): void {
    const left = this.getCartItemsFromCache().map((line) => {
      const quantity = paid.find((one) => isSameLine(one, line))?.quantity ?? 0;
      return { ...line, quantity: line.quantity - quantity };
    });
    this.setCartItemsForCache(left.filter(({ quantity }) => quantity > 0));
  }

  getCartItemsFromCache(): CartItem[] {
    return this.cacheBuilder.buildCartItems(this.localStorageService.getParsedStorageData(StorageKey.CART_ITEMS));
  }

  getCartItemFromCache(id: number, type: CartItemType): CartItem | null {
    return this.cart().find((line) => isSameLine(line, { id, type })) ?? null;
  }

  /** For the badge on the cart. */
  getItemsQuantityOnCart(): number {
    return this.cart().reduce((sum, { quantity }) => sum + quantity, 0);
  }

  setCartItemsForCache(items: CartItem[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.CART_ITEMS, items);
  }

  /** A list of the shop, kept for a day. A centre without a shop has none. */
  private getList<T extends { name: string }>(list: {
    key: StorageKey;
    cached: () => T[] | undefined;
    url: string;
    build: (data: Reply) => T[];
    forceReload: boolean;
  }): Observable<T[] | null> {
    return this.applicationService.askWithModule([AppModule.POS], () => {
      const cached = list.forceReload ? undefined : list.cached();
      if (cached) return of(cached);
      return this.authService.callAsMember(list.url, asAuthor, ApiMethod.GET).pipe(
        map((reply) => {
          const data = replyData(reply);
          if (!data) return null;
          const entries = this.sortService.sortByName(list.build(data));
          this.localStorageService.setStringifyStorageData(list.key, entries);
          return entries;
        }),
      );
    });
  }
}

function isSameLine(one: Pick<CartItem, 'id' | 'type'>, other: Pick<CartItem, 'id' | 'type'>): boolean {
  return one.id === other.id && one.type === other.type;
}

function buildCategory(category: Reply): PosCategory {
  return PosCategory.of({
    id: readNumber(category['id_category_item']),
    name: readText(category['name_category']),
    img: readText(category['img_category']),
    idParentCategory: readNumber(category['parent_item_category_id']) || null,
  });
}
