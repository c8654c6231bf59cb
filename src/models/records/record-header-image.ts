/** For records without a picture of their own. */
export enum RecordHeaderImage {
  BENCHMARK = '/assets/images/records/benchmark-details-header.png',
  BODY = '/assets/images/records/body-details-header.png',
  EXERCISE = '/assets/images/records/exercise-details-header.png',
}
