import { DataRecord } from '../common/data-record';
import type { CustomField } from '../forms/custom-field';
import type { FinancePayment } from '../payment/finance-payment';
import type { BlockedResource } from '../sessions/blocked-resource';

/** A run of sessions that a member joins as a whole. */
export abstract class Course extends DataRecord {
  readonly idCourse: number = 0;
  readonly name: string = '';
  readonly description: string = '';
  readonly featuredImg: string = '';
  readonly specialTerms: string = '';
  readonly formFields: CustomField[] = [];
  readonly capacity: number = 0;
  readonly nInscribed: number = 0;
  readonly waitingListCapacity: number = 0;
  readonly waitingListNInscribed: number = 0;
  readonly inscriptionStartTimestamp: string = '';
  readonly inscriptionEndTimestamp: string = '';
  readonly startDate: string = '';
  readonly endDate: string = '';
  readonly sessionTimestamps: string[] = [];
  readonly totalSessions: number = 0;
  /** The places are given by a draw. */
  readonly hasDraw: boolean = false;
  /** What the member pays. */
  readonly computedPrice: number = 0;
  readonly transactions: FinancePayment[] = [];
  readonly resources: BlockedResource[] = [];
  readonly trainingDescription: string = '';
}
