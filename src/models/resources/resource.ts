/** A facility of the centre that can be booked. */
export interface Resource {
  id: number;
  name: string;
  featuredImg: string;
  availableOnline: boolean;
  idVenue: number | null;
}
