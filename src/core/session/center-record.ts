import type { AppData } from '@app/models/center/app-data';

/** The current centre's record, shared by all that read it without waiting. */
export const centerRecord: { appData: AppData | null } = { appData: null };
