import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

@Pipe({ name: 'activityConfirmationText', pure: false })
export class ActivityConfirmationTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(hoursBeforeCancel: number, minUsers: number): string {
    return this.translateService.instant('min_users_before_booking', { timestamp: hoursBeforeCancel, min_users: minUsers });
  }
}
