import type { Venue } from '@app/models/sessions/calendar/venue';

/** The filter of a list of courses. The list's page owns this record; the popover changes it in place. */
export interface CourseFilterInfo {
  openRegistration: boolean;
  showOnlyMyAge: boolean;
  selectedVenue?: Venue;
}
