/** How a request names the values of a form: "fields[" id "]", "form_data[" name "]" or the bare id. */
export type FormatType = 'fields' | 'booking' | 'ids';
