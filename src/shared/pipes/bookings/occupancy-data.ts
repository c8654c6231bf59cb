/** The occupancy of a session or a course as its header shows it to the member. */
export interface OccupancyData {
  attending: boolean;
  onWaitingList: boolean;
  /** The member waits in a draw that is still to be held. */
  isOnDraw?: boolean;
  /** The centre shows numbers. */
  allowShowAttendance: boolean;
  nInscribed: number;
  nCapacity: number;
  nInscribedWaitingList: number;
  nCapacityWaitingList: number;
  error?: number;
}
