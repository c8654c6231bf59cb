import type { Language } from '@app/models/center/language';
import type { ActivityCategory } from '@app/models/sessions/categories/activity-category';
import type { Venue } from '@app/models/sessions/calendar/venue';

/** What a list of activities is narrowed to. The list's page owns it; the filter changes that very record. */
export interface ActivityFilterInfo {
  showOnlyMyAge: boolean;
  selectedVenue?: Venue;
  selectedCategory?: ActivityCategory;
  selectedLanguages: Language[];
}
