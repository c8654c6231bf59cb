/** Features that the back office switches on step by step, as the server spells them. */
export enum FeatureFlag {
  /** Stands in the list of undone flags when they could not be loaded. */
  ERROR_ON_LOAD = 'error_on_load',
  QR_ACCESS_ON_PAYMENT = 'QR access on payment',
  RATINGS_AND_REVIEWS = 'Ratings and reviews',
  AYUNTAMIENTO_VERDANZA_V2 = 'Ayuntamiento verdanza v2',
  PENALTIES = 'Penalties',
  WAITING_LIST = 'Waiting list',
  RECORDS_IMPROVEMENTS = 'Records improvements',
}
