/** The static trigger with which a host submits the form. */
export type CustomFormSubscriptionType = 'edit_profile' | 'pending_info' | 'custom_booking_form' | 'records';

/** An answer that is already known. */
export interface FieldValue {
  idField: number;
  value: unknown;
}
