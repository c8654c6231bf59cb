import { signal } from '@angular/core';
import type { AppData } from '@app/models/center/app-data';

/** The current centre, shared by all that read it without waiting. */
export const center = signal<AppData | null>(null);
