import { Pipe, type PipeTransform } from '@angular/core';
import type { ColorIconButtonIconBackground } from '@app/shared/components/buttons/color-icon-button-icon-background';

@Pipe({ name: 'activityAttendanceBackground' })
export class ActivityAttendanceBackgroundPipe implements PipeTransform {
  transform(attended: boolean): ColorIconButtonIconBackground {
    return attended ? 'green' : 'red';
  }
}
