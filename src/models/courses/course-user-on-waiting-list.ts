import { isPresent } from '../common/read';
import { Course } from './course';

/** A course for which the member waits, on its waiting list or in its draw. */
export class CourseUserOnWaitingList extends Course {
  readonly isDrawPending: boolean = false;
  readonly isOnDraw: boolean = false;
  readonly canLeaveWaitingList: boolean = false;
  readonly drawResultUrl: string = '';
  readonly waitingListPosition: number | null = null;

  isDrawAndHasWaitingListPosition(): boolean {
    return this.hasDraw && isPresent(this.waitingListPosition);
  }
}
