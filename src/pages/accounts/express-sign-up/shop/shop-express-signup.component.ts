import { Component, computed, DestroyRef, effect, inject, input, output, signal, viewChild, viewChildren } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { UnfinishedService } from '@app/core/loading/unfinished.service';
import { RoutePath } from '@app/core/navigation/route-path';
import { ApplicationService } from '@app/core/session/application.service';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import type { ShopItem } from '@app/models/shop/shop-item';
import { MembershipItemComponent } from '@app/pages/memberships/buying/membership-item.component';
import { PosSelectedItemComponent } from '@app/pages/shop/items/pos-selected-item.component';
import { PosShopItemCardComponent } from '@app/pages/shop/main-items/pos-shop-item-card.component';
import type { ShopItemCard } from '@app/pages/shop/main-items/shop-item-card';
import { TicketItemComponent } from '@app/pages/shop/tickets/ticket-item.component';
import { VoucherItemComponent } from '@app/pages/shop/vouchers/voucher-item.component';
import { PosService } from '@app/services/shop/pos.service';
import { ShopService } from '@app/services/shop/shop.service';
import { SinceLastTryComponent } from '@app/shared/components/cards/since-last-try.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import type { SignupLink } from '@app/use-cases/accounts/express-signup.case';
import { BuyMembershipCase } from '@app/use-cases/memberships/buy-membership.case';
import { PayPosSaleCase } from '@app/use-cases/shop/pay-pos-sale.case';
import { firstValueFrom } from 'rxjs';
import { ShopWarningComponent } from './shop-warning.component';

/** What the link offers to somebody who has just signed up: one thing, bought at once. */
@Component({
  selector: 'shop-express-signup',
  imports: [
    MembershipItemComponent,
    PosSelectedItemComponent,
    PosShopItemCardComponent,
    SharedComponentsModule,
    ShopWarningComponent,
    SinceLastTryComponent,
    TicketItemComponent,
    VoucherItemComponent,
  ],
  templateUrl: './shop-express-signup.component.html',
  styleUrl: './shop-express-signup.component.css',
})
export class ShopExpressSignupComponent {
  readonly shopItems = input.required<SignupLink>();
  /** 0 when it isn't known. */
  readonly userAge = input.required<number>();

  readonly shoppingFinished = output();

  private readonly applicationService = inject(ApplicationService);
  protected readonly buyMembershipCase = inject(BuyMembershipCase);
  private readonly changeService = inject(ChangeService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly payPosSaleCase = inject(PayPosSaleCase);
  private readonly posService = inject(PosService);
  private readonly shopService = inject(ShopService);
  private readonly unfinishedService = inject(UnfinishedService);

  private readonly sales = viewChild.required<SinceLastTryComponent>('sales');
  private readonly news = viewChildren(SinceLastTryComponent);

  protected readonly cards = load({ params: this.shopItems, ask: (link) => this.loadCards(link), once: true });
  protected readonly selectedItem = signal<ShopItemCard | null>(null);
  protected readonly membershipSelectedProfile = signal<MembershipProfile | null>(null);
  protected readonly itemImage = signal<string | null>(null);
  protected readonly showShopWarning = signal(false);
  /** The member can read here that something was paid after all. */
  protected readonly hasBought = computed(() => this.news().some((block) => block.hasNews()));
  /** Purchases whose end isn't known: something may be bought already. */
  protected readonly isTried = computed(() =>
    ['membership', 'sale'].some((kind) => this.unfinishedService.openSince(kind) !== undefined),
  );
  /** Their number from the first screen to this one. */
  readonly steps = computed(() => {
    const hasChosen = this.selectedItem() !== null && this.cards.value()!.length > 1;
    return [hasChosen, this.membershipSelectedProfile() !== null, this.showShopWarning()].filter(Boolean).length;
  });
  protected readonly canGoBack = computed(() => this.steps() > 0);
  protected readonly CartItemType = CartItemType;
  protected readonly defaultImage = RoutePath.DEFAULT_BACKGROUND;

  readonly buyItem = action(async (line: CartItem) => {
    if (!(await this.sales().letsGoOn())) return;
    if (this.changeService.tell(await this.payPosSaleCase.execute([line])) && !this.destroyRef.destroyed)
      this.shoppingFinished.emit();
  });

  /** Nobody is told that they forgot to buy what is paid. */
  protected readonly leave = action(async () => {
    for (const block of this.news()) if (!(await block.letsGoOn())) return;
    if (this.hasBought()) this.shoppingFinished.emit();
    else this.showShopWarning.set(true);
  });

  constructor() {
    effect(() => {
      const cards = this.cards.value();
      if (cards?.length === 0) this.shoppingFinished.emit();
      if (cards?.length === 1) this.selectedItem.set(cards[0]);
    });
  }

  protected select(card: ShopItemCard): void {
    this.itemImage.set(null);
    this.selectedItem.set(card);
  }

  /** Stays during a purchase, which may just have come through. */
  goBack(): void {
    if (this.buyItem.isRunning()) return;
    if (this.showShopWarning()) this.showShopWarning.set(false);
    else if (this.membershipSelectedProfile()) this.membershipSelectedProfile.set(null);
    else this.selectedItem.set(null);
  }

  protected leaveOrGoBack(leaves: boolean): void {
    if (leaves) this.shoppingFinished.emit();
    else this.showShopWarning.set(false);
  }

  private async loadCards(link: SignupLink): Promise<ShopItemCard[] | null> {
    // Its currency stands behind every price.
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    const [purchasables, ...items] = await Promise.all([
      firstValueFrom(this.shopService.getPurchasableItems()),
      ...link.items.map((id) => firstValueFrom(this.posService.getItem(id))),
    ]);
    if (!center || !purchasables) return null;
    const pick = (list: readonly ShopItem[], ids: readonly number[], type: CartItemType) =>
      list.filter(({ id }) => ids.includes(id)).map(({ id, name }) => ({ id, name, type }));
    return [
      ...pick(purchasables.memberships, link.memberships, CartItemType.MEMBERSHIP),
      ...pick(purchasables.vouchers, link.vouchers, CartItemType.VOUCHER),
      ...pick(purchasables.tickets, link.tickets, CartItemType.TICKET),
      ...items.flatMap((item) => (item ? { id: item.id, name: item.name, type: CartItemType.ITEM, image: item.img } : [])),
    ];
  }
}
