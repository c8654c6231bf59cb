/** A discount code that the server accepted for a booking. */
export interface AppliedDiscount {
  id: number;
  percentageDiscount: number;
}
