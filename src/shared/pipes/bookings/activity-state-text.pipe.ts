import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { SessionJoinError } from '@app/models/sessions/session-join-error';
import { ActivityAlertIconPipe } from './activity-alert-icon.pipe';
import { occupancyKey } from './activity-occupancy-text.pipe';

/** Reads aloud what a list says of a session by icons, numbers and colours. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'activityStateText', pure: false })
export class ActivityStateTextPipe implements PipeTransform {
  private readonly alertIcon = inject(ActivityAlertIconPipe);
  private readonly translateService = inject(TranslateService);

  transform(session: ActivitySessionDto, showsNumbers: boolean): string {
    const isTold = session.cancelled ? !session.isUserInscribedOrOnWaitingList() : !showsNumbers;
    const state = isTold ? '' : this.translateService.instant(occupancyKey(session));
    const isRefused = !session.cancelled && this.alertIcon.transform(session) !== '';
    const reason = isRefused ? this.getReason(session.userInfo.error) : '';
    return [state, reason].filter(Boolean).join('. ');
  }

  /** Empty for a code without a text. */
  private getReason(error: number): string {
    const isTooEarly = error === SessionJoinError.UNABLE_TO_BOOK_BEFORE_DATETIME;
    const key = isTooEarly ? 'not_available_yet' : `error.joinActivity.${error}`;
    const text: string = this.translateService.instant(key);
    return text === key ? '' : text;
  }
}
