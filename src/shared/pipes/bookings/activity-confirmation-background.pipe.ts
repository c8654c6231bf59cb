import { Pipe, type PipeTransform } from '@angular/core';
import type { ColorIconButtonIconBackground } from '@app/shared/components/buttons/color-icon-button-icon-background';

/** Whether enough users attend for the session to take place. */
@Pipe({ name: 'activityConfirmationBackground' })
export class ActivityConfirmationBackgroundPipe implements PipeTransform {
  transform(minUsers: number, nAttending: number): ColorIconButtonIconBackground {
    return minUsers <= nAttending ? 'secondary_custom' : 'red';
  }
}
