/**
 * Tells whether a course's draw is still pending or finished.
 */
export enum CourseDrawStatus {
  PENDING = 1,
  FINISHED = 2,
}
