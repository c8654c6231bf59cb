/**
 * The values match the list names in PurchasableItems letter for letter.
 */
export enum PurchasableItemType {
  MEMBERSHIP = 'memberships',
  CREDIT = 'credits',
  VOUCHER = 'vouchers',
  TICKET = 'tickets',
}
