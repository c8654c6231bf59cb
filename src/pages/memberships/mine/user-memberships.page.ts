import { Component, computed, inject, signal } from '@angular/core';
import { onGoBack } from '@app/core/device/on-go-back';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { UserMembershipStatus } from '@app/models/memberships/user-membership';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { MembershipService } from '@app/services/memberships/membership.service';
import { BottomSheetService } from '@app/services/shop/bottom-sheet.service';
import { ShopService } from '@app/services/shop/shop.service';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { membershipCard } from './membership-card';

enum UserMembershipsTab {
  ACTIVE_AND_PAUSED = 1,
  EXPIRED_AND_CANCELLED = 2,
}

/** All that the member holds or held. */
@Component({
  selector: 'app-user-memberships',
  imports: [SharedComponentsModule],
  templateUrl: './user-memberships.page.html',
  styleUrl: './user-memberships.page.css',
})
export class UserMembershipsPage {
  private readonly bottomSheetService = inject(BottomSheetService);
  private readonly datesService = inject(DatesService);
  private readonly membershipService = inject(MembershipService);
  private readonly shopService = inject(ShopService);
  private readonly translateService = inject(TranslateService);
  protected readonly routingService = inject(RoutingService);

  protected readonly Tab = UserMembershipsTab;
  protected readonly selectedTab = signal(UserMembershipsTab.ACTIVE_AND_PAUSED);
  protected readonly tabs = computed(() => [
    { id: UserMembershipsTab.ACTIVE_AND_PAUSED, text: this.translate('active_plural') },
    { id: UserMembershipsTab.EXPIRED_AND_CANCELLED, text: this.translate('expired_and_cancelled_plural') },
  ]);

  protected readonly memberships = load({ ask: () => this.membershipService.getMyMembershipsDTO() });
  private readonly offers = load({ ask: () => this.shopService.getPurchasableItems() });
  protected readonly purchasableMemberships = computed(() => this.offers.value()?.memberships ?? []);

  protected readonly cards = computed(() =>
    (this.memberships.value() ?? [])
      .filter(({ status }) => status !== UserMembershipStatus.EXPIRED && status !== UserMembershipStatus.CANCELLED)
      .map((membership) => ({
        id: membership.idUserMembership,
        card: membershipCard(membership, {
          datesService: this.datesService,
          translate: (key) => this.translate(key),
          price: (amount) => priceOrFree(amount, this.translateService),
        }),
      })),
  );
  protected readonly pastGroups = computed(() =>
    [
      { title: this.translate('expired_plural'), status: UserMembershipStatus.EXPIRED },
      { title: this.translate('cancelled_plural'), status: UserMembershipStatus.CANCELLED },
    ]
      .map(({ title, status }) => ({
        title,
        memberships: (this.memberships.value() ?? []).filter((membership) => membership.status === status),
      }))
      .filter(({ memberships }) => memberships.length > 0),
  );
  protected readonly isTabEmpty = computed(() => {
    const shown = this.selectedTab() === UserMembershipsTab.ACTIVE_AND_PAUSED ? this.cards() : this.pastGroups();
    return this.memberships.value() !== undefined && shown.length === 0;
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Memberships');
    onGoBack(() => this.routingService.goToMyProfile());
  }

  protected goToBuyMemberships(): void {
    void this.bottomSheetService.openPurchasableItemBottomSheet(this.purchasableMemberships(), PurchasableItemType.MEMBERSHIP);
  }

  private translate(key: string): string {
    return this.translateService.instant(key);
  }
}
