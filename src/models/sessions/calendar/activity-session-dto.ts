import type { LanguageId } from '../../center/language';
import { DataRecord } from '../../common/data-record';
import type { Venue } from './venue';

/** One session in the calendar: light enough for a month of them. */
export class ActivitySessionDto extends DataRecord {
  readonly idActivityCalendar: number = 0;
  readonly idActivity: number = 0;
  readonly idCategory: number = 0;
  readonly cancelled: boolean = false;
  readonly nameActivity: string = '';
  readonly startTimestamp: string = '';
  readonly endTimestamp: string = '';
  readonly nInscribed: number = 0;
  readonly nCapacity: number = 0;
  readonly nInscribedOnWaitingList: number = 0;
  readonly nCapacityWaitingList: number = 0;
  readonly coachName: string = '';
  readonly image: string = '';
  /** The error is the server's join-error code, 0 when there is none. */
  readonly userInfo = { canJoin: false, attending: false, waiting: false, error: 0 };
  readonly idLanguage: LanguageId | null = null;
  readonly venues: Venue[] = [];
  readonly minAge: number | null = null;
  readonly maxAge: number | null = null;

  isUserInscribedOrOnWaitingList(): boolean {
    return this.userInfo.attending || this.userInfo.waiting;
  }

  isUserInscribedOrCanJoin(): boolean {
    const { attending, waiting, error } = this.userInfo;
    return attending || (!error && this.nInscribed < this.nCapacity && !waiting);
  }

  isUserOnWaitingListOrCanJoin(): boolean {
    const { waiting, error } = this.userInfo;
    const hasOnlyWaitingPlaces = this.nInscribed >= this.nCapacity && this.nInscribedOnWaitingList < this.nCapacityWaitingList;
    return waiting || (!error && hasOnlyWaitingPlaces);
  }
}
