import type { WorthWhileVoucher } from '../bookings/worth-while-voucher';

/** The slot whose conditions are asked for; the last four members only come with a new booking. */
export interface NewResourceBookingParams {
  /** The player whose conditions are asked for. */
  idUser: number;
  idCategory: number;
  idResource: number;
  startTimestamp: string;
  endTimestamp: string;
  editUsersLimitTimestamp: string;
  idCalendarSlot?: number | null;
  resourceName?: string;
  categoryName?: string;
  worthWhileVouchers?: WorthWhileVoucher[];
}
