import type { PackBookingDataType } from './pack-booking-data-type';

/** Whether a price is for the whole pack or for each participant. */
export enum PackPriceMode {
  TOTAL = 0,
  PER_USER = 1,
}

export const PACK_DEFAULT_IMAGE = '/assets/images/packs/pack-default.png';

/** A product of the shop that comes with a pack. */
export interface PackPosItem {
  id: number;
  name: string;
  price: number;
  priceMode: PackPriceMode;
  image: string;
  /** Known only for a booked pack. */
  quantity: number | null;
}

/** An activity or a resource that is booked as part of a pack. */
export interface PackAvailableBooking {
  id: number;
  name: string;
  categoryName: string;
  description: string;
  type: PackBookingDataType;
  price: number;
  priceMode: PackPriceMode;
}

/** A bundle that a member books in one go for a number of participants. */
export interface Pack {
  id: number;
  idCategory: number;
  name: string;
  minUsers: number;
  maxUsers: number;
  isDepositAllowed: boolean;
  depositPercentage: number;
  description: string;
  image: string;
  minPrice: number;
  maxPrice: number;
  duration: string;
  posItems: PackPosItem[];
  availableBookings: PackAvailableBooking[];
}
