/**
 * Names the kinds of booking; payment rules differ between them.
 */
export enum BookingType {
  ACTIVITY = 'activity',
  RESOURCE = 'resource',
  COURSE = 'course',
  PACK = 'pack',
}
