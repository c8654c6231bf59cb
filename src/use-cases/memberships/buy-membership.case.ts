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

  /** `letsGoOn` is asked last: an earlier payment may come through while the member reads and signs. */
  async execute(
    membership: PurchasableMembership,
    profile: MembershipProfile,
    idDocument: number | null,
    letsGoOn = async () => true,
  ): Promise<UseCaseResult> {
    const agrees = !idDocument || (await this.modalService.openAcceptSignDocument([idDocument], true));
    if (!agrees || !(await letsGoOn())) return { success: PROCESS_CANCELLED };
    const url = this.paymentsService.preparePurchase({
      item: 'memberships',
      id_membership: membership.id,
      id_profile: profile.id,
    });
    const pick = (came: Held[]) => came.filter(({ idMembership }) => idMembership === membership.id).slice(0, 1);
    return this.unfinishedService.make(
      this.anyMembership,
      (attempt) => this.paymentsService.payNew(url, () => this.trackGoogleAnalyticsPurchaseEvent(membership, profile), attempt),
      (came) => ({ success: pick(came).length ? SUCCESS : PROCESS_CANCELLED }),
      pick,
    );
  }

  trackGoogleAnalyticsPurchaseEvent({ id, name }: PurchasableMembership, { price }: MembershipProfile): void {
    this.googleAnalyticsService.trackPurchase([{ item_id: String(id), item_name: name }], price);
  }
}
