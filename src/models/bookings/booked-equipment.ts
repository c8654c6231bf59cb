import { isPresent, readText } from '../common/read';
import type { Reply } from '../common/reply';

/** The equipment's name and the unit that the member booked ("Bici 4"), or null without one. */
export function bookedEquipment(row: Reply): string | null {
  const unit = row['equipment']?.equipment_booked_by_user;
  return isPresent(unit) ? `${readText(row['equipment'].name)} ${unit}` : null;
}
