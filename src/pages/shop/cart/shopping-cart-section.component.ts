import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { action } from '@app/core/actions/action';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { quietly } from '@app/core/loading/changes';
import { load } from '@app/core/loading/load';
import { UnfinishedService } from '@app/core/loading/unfinished.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { initCartSectionSubject } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { checkCart } from '@app/models/shop/cart-check';
import type { CartItem } from '@app/models/shop/cart-item';
import { PosService } from '@app/services/shop/pos.service';
import { ShopService } from '@app/services/shop/shop.service';
import { SinceLastTryComponent } from '@app/shared/components/cards/since-last-try.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PayPosSaleCase } from '@app/use-cases/shop/pay-pos-sale.case';
import { firstValueFrom, forkJoin, map } from 'rxjs';
import { CartLineNamePipe } from './cart-line-name.pipe';

const keyOf = ({ id, type }: CartItem) => `${type}/${id}`;

/** The cart: checked against what the centre sells now, and paid at once. What is put into it stands in after a purchase. */
@Component({
  selector: 'shopping-cart-section',
  imports: [CartLineNamePipe, SharedComponentsModule, SinceLastTryComponent],
  templateUrl: './shopping-cart-section.component.html',
  styleUrl: './shopping-cart-section.component.css',
})
export class ShoppingCartSectionComponent {
  private readonly changeService = inject(ChangeService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly loggedSessionService = inject(LoggedSessionService);
  protected readonly payPosSaleCase = inject(PayPosSaleCase);
  private readonly posService = inject(PosService);
  private readonly shopService = inject(ShopService);
  private readonly toasterService = inject(ToasterService);
  private readonly unfinishedService = inject(UnfinishedService);

  private readonly isShown = pageIsShown();

  readonly paymentSuccess = output();

  private readonly modified = signal<ReadonlySet<string>>(new Set());
  protected readonly lines = computed(() =>
    this.posService.cart().map((line) => ({ ...line, isModified: this.modified().has(keyOf(line)) })),
  );
  protected readonly totalPrice = computed(() => this.lines().reduce((sum, { price, quantity }) => sum + price * quantity, 0));
  protected readonly showQuantityWarning = computed(() => this.lines().some(({ isModified }) => isModified));

  private readonly hasLines = computed(() => this.lines().length > 0);
  private readonly sinceLastTry = viewChild.required(SinceLastTryComponent);
  /** Until something else is put into the cart. */
  protected readonly bought = linkedSignal<boolean, CartItem[]>({ source: this.hasLines, computation: () => [] });
  protected readonly onSale = load({ params: () => this.hasLines() || undefined, ask: () => this.askWhatIsOnSale() });
  protected readonly canPay = computed(
    () => this.onSale.isCurrent() && !this.onSale.isLoading() && this.lines().some(({ quantity }) => quantity > 0),
  );

  constructor() {
    // What was sold out the last time has been seen.
    this.keep(({ quantity }) => quantity > 0);
    effect(() => {
      const onSale = this.onSale.value();
      if (onSale) untracked(() => this.check(onSale));
    });
    initCartSectionSubject.pipe(takeUntilDestroyed()).subscribe(() => this.onSale.reload());
  }

  protected removeItem(line: CartItem): void {
    this.keep((one) => keyOf(one) !== keyOf(line));
  }

  protected readonly pay = action(async () => {
    if (!(await this.sinceLastTry().letsGoOn())) return;
    const lines = this.lines();
    if (!this.changeService.tell(await this.payPosSaleCase.execute(lines))) return;
    // The stored lists still offer what was bought.
    void firstValueFrom(quietly(this.askWhatIsOnSale()));
    const isLeft = this.destroyRef.destroyed;
    // Something may have been put into the cart since.
    if (this.hasLines() || isLeft || !this.isShown()) this.toasterService.showSuccessMessage('purchase_done');
    if (isLeft) return;
    this.bought.set(lines.filter(({ quantity }) => quantity > 0));
    this.paymentSuccess.emit();
  });

  private askWhatIsOnSale() {
    // What an earlier payment has paid leaves the cart before it is called sold out.
    const news = this.unfinishedService.findNews(this.payPosSaleCase.anySale);
    return forkJoin([this.posService.getItems(true), this.shopService.getPurchasableItems(null, true), news]).pipe(
      map(([posItems, purchasables]) => posItems && purchasables && { posItems, purchasables }),
    );
  }

  /** The cart may have changed since the lists were asked for, so it is read again. */
  private check(onSale: Pick<Parameters<typeof checkCart>[1], 'posItems' | 'purchasables'>): void {
    const cart = this.posService.getCartItemsFromCache();
    const membershipIds = (this.loggedSessionService.member()?.activeMemberships ?? []).map(({ id }) => id);
    const checked = checkCart(cart, { ...onSale, membershipIds });
    const changed = checked.filter((line) => {
      const before = cart.find((one) => keyOf(one) === keyOf(line))!;
      return before.quantity !== line.quantity || before.price !== line.price;
    });
    this.modified.update((keys) => new Set([...keys, ...changed.map(keyOf)]));
    if (changed.length || checked.length < cart.length) this.posService.setCartItemsForCache(checked);
  }

  private keep(isKept: (line: CartItem) => boolean): void {
    const cart = this.posService.getCartItemsFromCache();
    const kept = cart.filter(isKept);
    if (kept.length < cart.length) this.posService.setCartItemsForCache(kept);
  }
}
