import { DataRecord } from '../common/data-record';
import { parseDate } from '../common/parse-date';

const HAS_TIME = /\d:\d/;

/** A ticket on sale for people without an account. */
export class GuestTicketInfo extends DataRecord {
  readonly name: string = '';
  readonly price: number = 0;
  /** Null: from the purchase on. */
  readonly validSince: string | null = null;
  readonly validUntil: string | null = null;
  /** A count and a unit letter, such as "30D"; it wins over the date. */
  readonly validFor: string | null = null;
  /** How long the holder may stay inside: 0 without a limit, null where nobody counts. */
  readonly durationHours: number | null = null;
  /** Null without a limit. */
  readonly maxUserPurchase: number | null = null;
  readonly availableSince: string | null = null;
  readonly availableUntil: string | null = null;

  isYetToCome(now: Date): boolean {
    return this.availableSince !== null && now < parseDate(this.availableSince);
  }

  /** A last day without a time is on sale until it is over. */
  isAvailable(now: Date): boolean {
    if (this.isYetToCome(now)) return false;
    if (!this.availableUntil) return true;
    const end = parseDate(this.availableUntil);
    if (!HAS_TIME.test(this.availableUntil)) end.setDate(end.getDate() + 1);
    return now <= end;
  }
}

/** One ticket that a guest bought. */
export class BoughtGuestTicket extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly qrCode: string = '';
  readonly validSince: string | null = null;
  readonly validUntil: string | null = null;
  readonly durationHours: number | null = null;
  /** HTML. */
  readonly extraInfo: string = '';
}
