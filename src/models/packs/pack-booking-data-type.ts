/**
 * Tells a pack's resources from its activities, whose ids may coincide.
 */
export enum PackBookingDataType {
  RESOURCE = 0,
  ACTIVITY = 1,
}
