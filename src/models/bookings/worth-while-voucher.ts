/** A voucher that would make a booking cheaper for the member. */
export interface WorthWhileVoucher {
  idVoucher: number;
  name: string;
  percentageSaved: number;
}

/** The voucher that saves most, the first among equals. */
export function worthiestVoucher(vouchers: readonly WorthWhileVoucher[]): WorthWhileVoucher | null {
  return vouchers.reduce<WorthWhileVoucher | null>(
    (best, voucher) => (best && best.percentageSaved >= voucher.percentageSaved ? best : voucher),
    null,
  );
}
