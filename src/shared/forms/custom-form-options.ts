/** The trigger that submits a form from outside. */
export enum CustomFormSubscriptionType {
  EDIT_PROFILE = 0,
  PENDING_INFO = 1,
  CUSTOM_BOOKING_FORM = 2,
  RECORDS = 3,
}

export enum CustomFormItemsBackground {
  GREY = 0,
  LIGHT_BLUE = 1,
}

/** An answer that is already known. */
export interface FieldValue {
  idField: number;
  value: unknown;
}
