import { readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';

/** The equipment's name and the unit that the member booked ("Bici 4"), or null without one. */
export function bookedEquipment(row: Reply): string | null {
  const unit = readNumber(row['equipment']?.equipment_booked_by_user);
  return unit ? `${readText(row['equipment'].name)} ${unit}` : null;
}
