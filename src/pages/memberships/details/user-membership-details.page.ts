import { Component, computed, effect, inject, linkedSignal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { MembershipService } from '@app/services/memberships/membership.service';
import { FIRST_HEADER_BUTTON_ID } from '@app/shared/components/headers/header-button';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { MembershipInfoComponent } from './membership-info.component';
import { MembershipPaymentsComponent } from './membership-payments.component';

enum UserMembershipTab {
  INFO = 0,
  PAYMENTS = 1,
}

/** One membership that the member holds, with its payments and the way to cancel it. */
@Component({
  selector: 'app-user-membership',
  imports: [MembershipInfoComponent, MembershipPaymentsComponent, SharedComponentsModule],
  templateUrl: './user-membership-details.page.html',
  styleUrl: './user-membership-details.page.css',
})
export class UserMembershipDetailsPage {
  private readonly membershipService = inject(MembershipService);
  private readonly popoverService = inject(PopoverService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  private readonly state = pageState('idUserMembership');
  private readonly id = computed(() => this.state()?.idUserMembership);
  protected readonly userMembership = load({
    params: this.id,
    ask: (id) => this.membershipService.getMyMembership(id),
  });

  protected readonly Tab = UserMembershipTab;
  protected readonly tabs = computed(() => [
    { id: UserMembershipTab.INFO, text: this.translateService.instant('information') },
    { id: UserMembershipTab.PAYMENTS, text: this.translateService.instant('payments') },
  ]);
  protected readonly selectedTab = linkedSignal({ source: this.id, computation: () => UserMembershipTab.INFO });
  /** The payments are loaded with their tab, and stay from then on. */
  protected readonly isPaymentTabOpened = linkedSignal<{ id: number | undefined; tab: UserMembershipTab }, boolean>({
    source: () => ({ id: this.id(), tab: this.selectedTab() }),
    computation: ({ id, tab }, previous) =>
      tab === UserMembershipTab.PAYMENTS || (previous?.source.id === id && previous?.value === true),
  });
  protected readonly headerButtons = computed(() => {
    const membership = this.userMembership.value();
    const showButton = membership !== undefined && !membership.isExpiredOrCancelled();
    const label = this.translateService.instant('choose_option');
    return [{ id: FIRST_HEADER_BUTTON_ID, iconClass: 'fal fa-ellipsis-v', showButton, label }];
  });

  constructor() {
    const name = computed(() => this.userMembership.value()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Membership - ${name()}`);
    });
  }

  protected async openExtraActions(event: Event): Promise<void> {
    const cancel = { type: 0, iconClass: 'fal fa-times', text: this.translateService.instant('cancel_membership') };
    const popover = await this.popoverService.createStandardActionList([cancel], event);
    await popover.present();
    const { data } = await popover.onDidDismiss<number>();
    const membership = this.userMembership.value();
    if (data !== cancel.type || !membership) return;
    if (membership.canBeCanceled()) this.routingService.goToCancelUserMembership(membership.idUserMembership);
    else await this.membershipService.openCannotCancelModal();
  }
}
