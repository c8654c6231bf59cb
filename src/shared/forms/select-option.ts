/** One choice of a select; the control stores the id. */
export interface SelectOption {
  id: number | string;
  text: string;
}
