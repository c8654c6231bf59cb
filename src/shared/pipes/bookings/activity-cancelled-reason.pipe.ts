import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CancelledReasonCode } from '@app/models/sessions/cancelled-reason-code';

@Pipe({ name: 'activityCancelledReason', pure: false })
export class ActivityCancelledReasonPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(code: CancelledReasonCode, centerText: string): string {
    return code === CancelledReasonCode.CUSTOM
      ? centerText
      : this.translateService.instant('activity_session_cancelled_reason.1');
  }
}
