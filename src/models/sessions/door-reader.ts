import { parseDate } from '../common/parse-date';
import { readList, readNumber, readText } from '../common/read';

/** A door that the member may open with a booking, and when. */
export interface DoorReader {
  id: number;
  name: string;
  allowedFrom: Date;
  allowedUntil: Date;
}

/** The doors of a session or booking reply. */
export function buildDoorReaders(list: unknown): DoorReader[] {
  return readList(list).map((reader) => ({
    id: readNumber(reader['id_reader']),
    name: readText(reader['name']),
    allowedFrom: parseDate(reader['allowed_from']),
    allowedUntil: parseDate(reader['allowed_until']),
  }));
}
