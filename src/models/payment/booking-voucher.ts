/** A voucher of the member that can pay a booking. */
export class BookingVoucher {
  constructor(
    readonly idVoucherUser: number,
    readonly name: string,
    readonly remainingSlots: number,
    /** The slots that pay this booking. */
    readonly neededSlots: number,
  ) {}
}
