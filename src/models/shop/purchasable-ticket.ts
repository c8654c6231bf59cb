/** A membership that the buyer of a ticket or a voucher must hold. */
export interface RequiredMembership {
  id: number;
  name: string;
}

/** A ticket with the conditions under which the member may buy it. */
export interface PurchasableTicket {
  id: number;
  name: string;
  price: number;
  description: string;
  validSince: string | null;
  validUntil: string | null;
  validFor: string | null;
  availableUntil: string | null;
  requiredMemberships: RequiredMembership[];
  canBePurchased: boolean;
  /** None without a limit. */
  maxUserPurchase: number | null;
}
