import { sumOf } from '../payment/amount';
import { type Pack, PackPriceMode } from './pack';
import { PackBookingDataType } from './pack-booking-data-type';

/** The session or the resource that the member chose for one part of a pack. */
export interface PackBookingSelection {
  type: PackBookingDataType;
  /** Of the session or the resource. */
  id: number;
  /** Of the activity or the resource category. */
  idCategory: number;
  name: string;
  resourceCategoryName?: string;
  /** Times are "HH:mm". */
  startTime: string;
  endTime: string;
  participants: number;
}

/** A product that the member adds, with its price for all of them. */
export interface PackPosItemChoice {
  id: number;
  participants: number;
  price: number;
}

/** A pack as the member wants to book it. */
export interface PackBookingData {
  attendants: number;
  date: Date;
  startTime: string;
  endTime: string;
  totalPrice: number;
  selectedBookingData: PackBookingSelection[];
  posItems: PackPosItemChoice[];
}

export function priceFor(price: number, priceMode: PackPriceMode, participants: number): number {
  return priceMode === PackPriceMode.PER_USER ? price * participants : price;
}

/** An activity and a resource may have the same id: only together with the type it names a part of the pack. */
export function totalPriceOf(
  { availableBookings }: Pack,
  selections: readonly PackBookingSelection[],
  posItems: readonly PackPosItemChoice[],
): number {
  const prices = selections.map(({ id, idCategory, participants, type }) => {
    const idPart = type === PackBookingDataType.ACTIVITY ? idCategory : id;
    const part = availableBookings.find((candidate) => candidate.type === type && candidate.id === idPart);
    return part ? priceFor(part.price, part.priceMode, participants) : 0;
  });
  return sumOf([...prices, ...posItems.map(({ price }) => price)], (price) => price);
}
