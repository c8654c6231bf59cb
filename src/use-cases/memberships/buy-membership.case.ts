import { inject, Service } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import type { PurchasableMembership } from '@app/models/shop/purchasable-membership';
import { MembershipService } from '@app/services/memberships/membership.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { type Purchases, PurchasesService } from '@app/services/payments/purchases.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { firstValueFrom } from 'rxjs';

interface BoughtMembership {
  idMembership: number;
  name: string;
  price: number;
}

/** Agrees to the membership's document, if it has one, and pays online. */
@Service()
export class BuyMembershipCase {
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly membershipService = inject(MembershipService);
  private readonly modalService = inject(ModalService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly purchasesService = inject(PurchasesService);

  /** `purchases` is a load that asks `look`. */
  async execute(
    purchases: Load<Purchases>,
    { id, idDocument, name }: PurchasableMembership,
    profile: MembershipProfile,
  ): Promise<UseCaseResult> {
    const purchase = {
      key: StorageKey.OPEN_MEMBERSHIP,
      what: { idMembership: id, name, price: profile.price },
      onPaid: (bought: BoughtMembership) => this.trackPurchase(bought),
    };
    const earlier = await this.purchasesService.findEarlier(purchases, purchase);
    if (earlier) return earlier;
    if (idDocument && !(await this.modalService.openAcceptSignDocument([idDocument], true))) {
      return { success: ResponseStatus.PROCESS_CANCELLED };
    }
    const item = { item: 'memberships', id_membership: id, id_profile: profile.id };
    return this.purchasesService.pay(purchases, this.paymentsService.preparePurchase(item), purchase);
  }

  /** A purchase becomes a membership that the member didn't hold before. */
  async look(): Promise<Purchases | null> {
    const held = await firstValueFrom(this.membershipService.getMyMembershipsDTO());
    const unfinished = this.purchasesService.getUnfinished<BoughtMembership>(StorageKey.OPEN_MEMBERSHIP);
    const memberships = held?.map(({ idMembership, idUserMembership }) => ({ id: String(idUserMembership), idMembership }));
    if (!memberships) return null;
    const isBought = ({ id, idMembership }: (typeof memberships)[number]) =>
      idMembership === unfinished?.what.idMembership && !unfinished.known.includes(id);
    return { known: memberships.map(({ id }) => id), proof: memberships.find(isBought) ?? null };
  }

  private trackPurchase({ idMembership, name, price }: BoughtMembership): void {
    this.googleAnalyticsService.trackPurchase([{ item_id: String(idMembership), item_name: name }], price);
  }
}
