/** Features that the back office enables one by one, with the server's names. */
export enum FeatureFlag {
  /** The only entry of the list when the flags could not be loaded. */
  ERROR_ON_LOAD = 'error_on_load',
  QR_ACCESS_ON_PAYMENT = 'QR access on payment',
  RATINGS_AND_REVIEWS = 'Ratings and reviews',
  AYUNTAMIENTO_VERDANZA_V2 = 'Ayuntamiento verdanza v2',
  PENALTIES = 'Penalties',
  WAITING_LIST = 'Waiting list',
  RECORDS_IMPROVEMENTS = 'Records improvements',
}
