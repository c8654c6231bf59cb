import { inject, Service } from '@angular/core';
import { type NewThing, UnfinishedService } from '@app/core/loading/unfinished.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import type { PurchasableMembership } from '@app/models/shop/purchasable-membership';
import { MembershipService } from '@app/services/memberships/membership.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { map } from 'rxjs';

const { PROCESS_CANCELLED, SUCCESS } = ResponseStatus;

interface Held {
  id: number;
  idMembership: number;
  name: string;
}

/** Agrees to the membership's document, if it has one, and pays online. */
@Service()
export class BuyMembershipCase {
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly membershipService = inject(MembershipService);
  private readonly modalService = inject(ModalService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly unfinishedService = inject(UnfinishedService);

  readonly anyMembership: NewThing<Held> = {
    kind: 'membership',
    list: () =>
      this.membershipService
        .getMyMembershipsDTO()
        .pipe(map((held) => held && held.map((one) => ({ ...one, id: one.idUserMembership })))),
    describe: ({ name }) => name,
  };

  async execute(
    membership: PurchasableMembership,
    profile: MembershipProfile,
    idDocument: number | null,
  ): Promise<UseCaseResult> {
    const agrees = !idDocument || (await this.modalService.openAcceptSignDocument([idDocument], true));
    if (!agrees) return { success: PROCESS_CANCELLED };
    const url = this.paymentsService.preparePurchase({
      item: 'memberships',
      id_membership: membership.id,
      id_profile: profile.id,
    });
    return this.unfinishedService.make(
      this.anyMembership,
      (attempt) => this.paymentsService.payNew(url, () => this.trackGoogleAnalyticsPurchaseEvent(membership, profile), attempt),
      (came) => ({
        success: came.some(({ idMembership }) => idMembership === membership.id) ? SUCCESS : PROCESS_CANCELLED,
      }),
    );
  }

  trackGoogleAnalyticsPurchaseEvent({ id, name }: PurchasableMembership, { price }: MembershipProfile): void {
    this.googleAnalyticsService.trackPurchase([{ item_id: String(id), item_name: name }], price);
  }
}
