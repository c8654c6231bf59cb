import { Course } from './course';

/** A course that the member may join: directly, with a code, on the waiting list or in the draw. */
export class CourseOption extends Course {
  readonly canStandardJoin: boolean = false;
  readonly canJoinWaitingList: boolean = false;
  readonly canJoinDraw: boolean = false;
  readonly canJoinWithCode: boolean = false;
  /** The server's join-error code, 0 when there is none. */
  readonly joinError: number = 0;

  canJoin(): boolean {
    return (this.canStandardJoin || this.canJoinWithCode) && !this.joinError;
  }

  canJoinToWaitingList(): boolean {
    return (this.canJoinWaitingList || this.canJoinDraw) && !this.joinError;
  }
}
