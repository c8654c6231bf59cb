import type { Venue } from '@app/models/sessions/calendar/venue';

/** What a list of courses is narrowed to. The list's page owns it; the filter changes that very record. */
export interface CourseFilterInfo {
  openRegistration: boolean;
  showOnlyMyAge: boolean;
  selectedVenue?: Venue;
}
