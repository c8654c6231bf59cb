/** How a request names the values of a form. */
export enum FormatType {
  /** "fields[" id "]" */
  FIELDS = 0,
  /** "form_data[" name "]" */
  BOOKING = 1,
  /** the bare id */
  IDS = 2,
}
