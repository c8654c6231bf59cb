import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

@Pipe({ name: 'activityAttendanceText', pure: false })
export class ActivityAttendanceTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(attended: boolean): string {
    return this.translateService.instant(attended ? 'activity_attended' : 'activity_not_attended');
  }
}
