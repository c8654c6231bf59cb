import type { Language } from '@app/models/center/language';
import type { ActivityCategory } from '@app/models/sessions/categories/activity-category';
import type { Venue } from '@app/models/sessions/calendar/venue';

/** The filter of a list of activities. The list's page owns this record; the popover changes it in place. */
export interface ActivityFilterInfo {
  showOnlyMyAge: boolean;
  selectedVenue?: Venue;
  selectedCategory?: ActivityCategory;
  selectedLanguages: Language[];
}
