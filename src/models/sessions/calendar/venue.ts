export interface Venue {
  id: number;
  name: string;
}
