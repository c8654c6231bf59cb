import { inject, Service } from '@angular/core';
import { SortService } from '@app/core/time/sort.service';
import { readFlag, readList, readNumber, readOptionalNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { DEFAULT_MAX_AGE, DEFAULT_MIN_AGE, MembershipProfile } from '@app/models/shop/membership-profile';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { PurchasableMembership } from '@app/models/shop/purchasable-membership';
import type { PurchasableTicket, RequiredMembership } from '@app/models/shop/purchasable-ticket';
import { PurchasableVoucher } from '@app/models/shop/purchasable-voucher';
import { ShopItem } from '@app/models/shop/shop-item';
import { VoucherTicketItem } from '@app/models/shop/voucher-ticket-item';
import { priceText } from '@app/shared/pipes/money/price-text';

@Service()
export class ShopBuilder {
  private readonly sortService = inject(SortService);

  /** The name of a credit top-up is the credit that it gives; its price is what the member pays for it. */
  buildMembershipAndCreditItem(list: unknown, type: PurchasableItemType.MEMBERSHIP | PurchasableItemType.CREDIT): ShopItem[] {
    const items = readList(list).map((item) => {
      const id = readNumber(item['id']);
      if (type === PurchasableItemType.MEMBERSHIP) return ShopItem.of({ id, name: readText(item['name']) });
      return ShopItem.of({
        id,
        name: priceText(readNumber(item['credit'])),
        price: readOptionalNumber(item['price']) ?? undefined,
      });
    });
    return this.sortService.sortByName(items);
  }

  buildVoucherTicketItem(list: unknown): VoucherTicketItem[] {
    return this.sortService.sortByName(
      readList(list).map((item) =>
        VoucherTicketItem.of({
          id: readNumber(item['id']),
          name: readText(item['name']),
          price: readNumber(item['price']),
          validUntil: readText(item['valid_until']) || null,
          validSince: readText(item['valid_since']) || null,
          duration: readText(item['valid_for']) || null,
          requiredMembershipIds: readList(item['required_id_memberships']).map((id) => readNumber(id)),
          maxUserPurchase: readOptionalNumber(item['max_user_purchase']),
        }),
      ),
    );
  }

  buildPurchasableMembership(data: Reply, idMembership: number): PurchasableMembership {
    return {
      id: idMembership,
      name: readText(data['name']),
      description: readText(data['description']),
      idDocument: readNumber(data['id_document']) || null,
      membershipProfiles: readList(data['profiles']).map((profile) =>
        MembershipProfile.of({
          id: readNumber(profile['id_membership_profile']),
          name: readText(profile['profile_name']),
          paymentFrequency: readNumber(profile['payment_frequency']),
          validFor: readText(profile['valid_for']) || null,
          validUntil: readText(profile['valid_until']) || null,
          validSince: readText(profile['valid_since']) || null,
          price: readNumber(profile['price']),
          joiningFee: readNumber(profile['joining_fee']),
          commitmentMonths: readText(profile['commitment_date']) || null,
          maxAge: readNumber(profile['max_age'], DEFAULT_MAX_AGE),
          minAge: readNumber(profile['min_age'], DEFAULT_MIN_AGE),
        }),
      ),
    };
  }

  buildPurchasableTicket(data: Reply, idTicket: number): PurchasableTicket {
    return {
      id: idTicket,
      name: readText(data['name']),
      price: readNumber(data['price']),
      description: readText(data['description']),
      validSince: readText(data['valid_since']) || null,
      validUntil: readText(data['valid_until']) || null,
      validFor: readText(data['valid_for']) || null,
      availableUntil: readText(data['available_until']) || null,
      requiredMemberships: requiredMemberships(data['allowed_for_memberships_ids']),
      canBePurchased: readFlag(data['can_be_purchased']),
      maxUserPurchase: readOptionalNumber(data['max_user_purchase']),
    };
  }

  buildPurchasableVoucher(data: Reply, idVoucher: number): PurchasableVoucher {
    return PurchasableVoucher.of({
      id: idVoucher,
      name: readText(data['name']),
      price: readNumber(data['price']),
      validSince: readText(data['valid_since']) || null,
      validFor: readText(data['valid_for']) || null,
      validUntil: readText(data['valid_until']) || null,
      slotsQuantity: readNumber(data['n_slots']),
      maxPerDay: readOptionalNumber(data['max_per_day']),
      maxPerWeek: readOptionalNumber(data['max_per_week']),
      maxPerMonth: readOptionalNumber(data['max_per_month']),
      type: data['type'],
      availableActivities: availableNames(data['activities']),
      availableResources: availableNames(data['resources']),
      availableResourceCategories: availableNames(data['resources_categories']),
      requiredMemberships: requiredMemberships(data['available_for_memberships']),
      canBePurchased: readFlag(data['can_be_purchase']),
      maxUserPurchase: readOptionalNumber(data['max_user_purchase']),
    });
  }
}

function availableNames(list: unknown): string[] {
  return readList(list)
    .filter((entry) => readFlag(entry['available']))
    .map((entry) => readText(entry['name']));
}

function requiredMemberships(list: unknown): RequiredMembership[] {
  return readList(list).map((membership) => ({ id: readNumber(membership['id']), name: readText(membership['name']) }));
}
