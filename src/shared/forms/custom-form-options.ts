/** The trigger that submits a form from outside. */
export type CustomFormSubscriptionType = 'edit_profile' | 'pending_info' | 'custom_booking_form' | 'records';

/** An answer that is already known. */
export interface FieldValue {
  idField: number;
  value: unknown;
}
