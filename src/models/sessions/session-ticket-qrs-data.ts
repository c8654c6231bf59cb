/** The tickets of one booking, as its public page shows them. */
export interface SessionTicketQRsData {
  activityName: string;
  userFullName: string;
  startTimestamp: string;
  endTimestamp: string;
  /** The texts of the codes. */
  ticketQRs: string[];
  totalDueToPay: number;
}
