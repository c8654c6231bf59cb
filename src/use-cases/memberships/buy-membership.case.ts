import { inject, Service } from '@angular/core';
import { type NewThing, UnfinishedService } from '@app/core/loading/unfinished.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { DatesService } from '@app/core/time/dates.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import type { UserMembershipSummary } from '@app/models/memberships/user-membership-summary';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import type { PurchasableMembership } from '@app/models/shop/purchasable-membership';
import { MembershipService } from '@app/services/memberships/membership.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';

const { PROCESS_CANCELLED, SUCCESS } = ResponseStatus;

type Held = UserMembershipSummary & { id: number };

/** Agrees to the membership's document, if it has one, and pays online. */
@Service()
export class BuyMembershipCase {
  private readonly datesService = inject(DatesService);
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly membershipService = inject(MembershipService);
  private readonly modalService = inject(ModalService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly translateService = inject(TranslateService);
  private readonly unfinishedService = inject(UnfinishedService);

  readonly anyMembership: NewThing<Held> = {
    kind: 'membership',
    list: () =>
      this.membershipService
        .getMyMembershipsDTO()
        .pipe(map((held) => held && held.map((one) => Object.assign(one, { id: one.idUserMembership })))),
    describe: ({ name, price, validSince }) => {
      const day = this.datesService.getDateMonthYearOrDayName(parseDate(validSince), true);
      const since = `${this.translateService.instant('valid_since')}: ${day}`;
      return [name, priceOrFree(price, this.translateService), since].join(' · ');
    },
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
