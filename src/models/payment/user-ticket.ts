import { DataRecord } from '../common/data-record';
import { FEW_SLOTS } from './user-voucher';

/** A ticket that the member holds. */
export class UserTicket extends DataRecord {
  readonly idTicket: number = 0;
  readonly idTicketUser: number = 0;
  readonly name: string = '';
  readonly code: string = '';
  readonly validUntil: string | null = null;
  /** The page that shows it at the door. */
  readonly link: string = '';
  readonly remainingSlots: number = 0;
  readonly totalSlots: number = 0;

  isRunningOut(): boolean {
    return this.remainingSlots < FEW_SLOTS;
  }
}
