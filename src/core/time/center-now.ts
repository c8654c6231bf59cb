import { computed } from '@angular/core';
import { center } from '../session/center-record';

const offset = computed(() => center()?.msDiffBetweenLocalAndCenterTime ?? 0);

/** The current time at the centre, to compare with dates of the server. In a `computed` it follows a change of the device's clock. */
export const centerNow = (): Date => new Date(Date.now() - offset());
