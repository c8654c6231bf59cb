import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { onGoBack } from '@app/core/device/on-go-back';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { initCartSectionSubject, RoutingService } from '@app/core/navigation/routing.service';
import { stepsInHistory } from '@app/core/navigation/steps-in-history';
import { ApplicationService } from '@app/core/session/application.service';
import { AppModule } from '@app/models/center/app-data';
import { PosService } from '@app/services/shop/pos.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { ShoppingCartSectionComponent } from '../cart/shopping-cart-section.component';
import { MyOrdersListComponent } from '../orders/my-orders-list.component';
import { OrderSection } from '../orders/order-section';
import { PosItemsComponent } from './pos-items.component';
import { PosPageSection } from './pos-page-section';

const { CART, GO_HOME, ORDERS } = PosPageSection;

/** The centre's shop: what it sells, the cart, and what the member has bought. */
@Component({
  selector: 'app-pos',
  imports: [MyOrdersListComponent, PosItemsComponent, SharedComponentsModule, ShoppingCartSectionComponent],
  templateUrl: './pos.page.html',
  styles: `
    img-header-buttons {
      --picture-width: 100%;
      --picture-height: clamp(128px, 22vw, 192px);
      --picture-position: 50% 78%;
    }

    [hidden] {
      display: none;
    }

    @media (min-width: 1024px) {
      ion-content {
        --column-width: 64rem;
      }
    }
  `,
})
export class PosPage {
  private readonly posService = inject(PosService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);
  private readonly content = viewChild.required(IonContent);

  private readonly state = pageState('initOnCartSection');
  protected readonly section = linkedSignal<PosPageSection>(() => (this.state()?.initOnCartSection ? CART : GO_HOME));
  protected readonly orderSection = signal(OrderSection.LIST);
  /** From the first visit on they stay as they are, until something is bought. */
  protected readonly hasOpenOrders = signal(false);

  protected readonly hasOrders = computed(() => ApplicationService.center()?.hasModule(AppModule.POS) ?? false);
  protected readonly tabs = computed(() => {
    const text = (key: string) => this.translateService.instant(key);
    const badgeCount = this.posService.getItemsQuantityOnCart();
    return [
      { id: GO_HOME, class: 'fal fa-home-lg-alt', label: text('home') },
      { id: CART, class: 'fal fa-bag-shopping', label: text('cart'), badgeCount },
      ...(this.hasOrders() ? [{ id: ORDERS, class: 'fal fa-hand-holding-box', label: text('orders') }] : []),
    ];
  });
  protected readonly selectedTab = computed(() => this.tabs().find(({ id }) => id === this.section()));

  private readonly isOnOrder = computed(() => this.section() === ORDERS && this.orderSection() !== OrderSection.LIST);

  protected readonly PosPageSection = PosPageSection;

  constructor() {
    GoogleAnalyticsService.trackRoute('Shop');
    initCartSectionSubject.pipe(takeUntilDestroyed()).subscribe(() => this.section.set(CART));
    onGoBack(() => this.goBack());
    stepsInHistory(
      computed(() => Number(this.isOnOrder())),
      () => this.goBack(),
    );
  }

  protected show(section: PosPageSection): void {
    this.section.set(section);
    if (section === ORDERS) this.hasOpenOrders.set(true);
    void this.content().scrollToTop();
  }

  /** From one order to the list of them, and from there out. */
  protected goBack(): void {
    if (this.isOnOrder()) this.orderSection.set(OrderSection.LIST);
    else void this.routingService.goToBackPage();
  }

  protected resetOrdersSection(): void {
    this.hasOpenOrders.set(false);
    this.orderSection.set(OrderSection.LIST);
  }
}
