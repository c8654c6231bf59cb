import { DataRecord } from '../common/data-record';
import type { Venue } from '../sessions/calendar/venue';
import { CourseInscriptionStatus } from './course-inscription-status';

/** A row of a category's list of courses. */
export class CourseListItem extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly startDate: string = '';
  readonly endDate: string = '';
  readonly image: string = '';
  readonly venues: Venue[] = [];
  readonly nInscribed: number = 0;
  readonly capacity: number = 0;
  readonly maxAge: number | null = null;
  readonly minAge: number | null = null;
  readonly canJoinWaitingList: boolean = false;
  readonly inscriptionStatus: CourseInscriptionStatus = CourseInscriptionStatus.NONE;
  readonly registrationOpen: boolean = false;
  readonly joinError: number | null = null;

  isUserOnWaitingList(): boolean {
    return this.inscriptionStatus === CourseInscriptionStatus.ON_WAITING_LIST;
  }

  isUserInscribedOrOnWaitingList(): boolean {
    return this.inscriptionStatus !== CourseInscriptionStatus.NONE;
  }

  isFullButCanJoinWaitingList(): boolean {
    return this.capacity <= this.nInscribed && this.canJoinWaitingList;
  }
}
