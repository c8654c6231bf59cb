import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'activityAttendanceIcon' })
export class ActivityAttendanceIconPipe implements PipeTransform {
  transform(attended: boolean): string {
    return attended ? 'fal fa-check' : 'fal fa-xmark';
  }
}
