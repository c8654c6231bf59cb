import { inject, Service } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import type { PurchasableMembership } from '@app/models/shop/purchasable-membership';
import { MembershipService } from '@app/services/memberships/membership.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { firstValueFrom } from 'rxjs';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/** Agrees to the membership's document, if it has one, and pays online. */
@Service()
export class BuyMembershipCase {
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly loaderService = inject(LoaderService);
  private readonly membershipService = inject(MembershipService);
  private readonly modalService = inject(ModalService);
  private readonly paymentsService = inject(PaymentsService);

  /** API_ERROR says that nobody knows: the money may have arrived, so look at the memberships before it is paid again. */
  async execute(
    membership: PurchasableMembership,
    profile: MembershipProfile,
    idDocument: number | null,
  ): Promise<UseCaseResult> {
    if (idDocument && !(await this.modalService.openAcceptSignDocument([idDocument], true))) {
      return { success: ResponseStatus.PROCESS_CANCELLED };
    }
    const heldBefore = this.getHeldIds();
    const item = { item: 'memberships', id_membership: membership.id, id_profile: profile.id };
    const url = this.paymentsService.preparePurchase(item);
    const { success } = await this.paymentsService.payOnline(url, null, () =>
      this.trackGoogleAnalyticsPurchaseEvent(membership, profile),
    );
    if (success === ResponseStatus.SUCCESS) return { success };
    // The payment page may have been closed before its message came.
    const [before, now] = await whileLoading(this.loaderService, () => Promise.all([heldBefore, this.getHeldIds()]));
    if (!before || !now) return { success: ResponseStatus.API_ERROR };
    const isBought = now.some((id) => !before.includes(id));
    return { success: isBought ? ResponseStatus.SUCCESS : ResponseStatus.PROCESS_CANCELLED };
  }

  private trackGoogleAnalyticsPurchaseEvent({ id, name }: PurchasableMembership, { price }: MembershipProfile): void {
    this.googleAnalyticsService.trackPurchase([{ item_id: String(id), item_name: name }], price);
  }

  private async getHeldIds(): Promise<number[] | undefined> {
    const held = await firstValueFrom(this.membershipService.getMyMembershipsDTO());
    return held?.map(({ idUserMembership }) => idUserMembership);
  }
}
