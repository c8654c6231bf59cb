/** What the page needs on which a member programmes the last day in a course. Its dates are the server's texts. */
export interface DropOutCourseData {
  idCourse: number;
  /** The day that is programmed already. */
  leaveDate: string | null;
  limitDate: string;
}
