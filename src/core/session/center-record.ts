import { signal } from '@angular/core';
import type { AppData } from '@app/models/center/app-data';

/** The current centre. A separate file, so that services below `ApplicationService` can read it. */
export const center = signal<AppData | null>(null);
