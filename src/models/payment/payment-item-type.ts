/** The kind of an item handed to the online payment page. */
export enum PaymentItemType {
  RESOURCE = 0,
  RESOURCE_DEPOSIT = 1,
  RESOURCE_LIGHT = 2,
  ACTIVITY_FULL = 3,
  ACTIVITY_DEPOSIT = 4,
  COURSE = 5,
  COURSE_DEPOSIT = 6,
  PACK_DEPOSIT = 7,
  PENALTY = 8,
  ACTIVITY_LATE_CANCELLATION = 9,
}

/** A player of a resource booking, as far as its payment needs. */
export interface PayingUser {
  idUser: number;
  willBePaid: boolean;
  totalDueToPay: number;
}

/** One thing to pay online. */
export interface PreparePaymentItem {
  id: number;
  price: number;
  type: PaymentItemType;
  /** The players of a RESOURCE item, which is paid player by player instead of by its price. */
  users?: readonly PayingUser[];
}

const REQUEST_KEYS: Readonly<Record<PaymentItemType, string>> = {
  [PaymentItemType.RESOURCE]: 'bookings',
  [PaymentItemType.RESOURCE_DEPOSIT]: 'booking_deposit',
  [PaymentItemType.RESOURCE_LIGHT]: 'booking_light',
  [PaymentItemType.ACTIVITY_FULL]: 'activity',
  [PaymentItemType.ACTIVITY_DEPOSIT]: 'activity_deposit',
  [PaymentItemType.COURSE]: 'course',
  [PaymentItemType.COURSE_DEPOSIT]: 'course_deposit',
  [PaymentItemType.PACK_DEPOSIT]: 'pack_booking_deposits',
  [PaymentItemType.PENALTY]: 'penalty',
  [PaymentItemType.ACTIVITY_LATE_CANCELLATION]: 'activity_late_cancellation',
};

/** The keys under which the payment page receives the items, each with its amount. */
export function paymentRequestKeys(items: readonly PreparePaymentItem[]): Record<string, number> {
  const amounts: Record<string, number> = {};
  for (const { id, price, type, users } of items) {
    const name = REQUEST_KEYS[type];
    if (type === PaymentItemType.RESOURCE) {
      for (const user of users ?? []) if (user.willBePaid) amounts[`${name}[${id}][${user.idUser}]`] = user.totalDueToPay;
    } else if (name) {
      amounts[`${name}[${id}]`] = price;
    }
  }
  return amounts;
}
