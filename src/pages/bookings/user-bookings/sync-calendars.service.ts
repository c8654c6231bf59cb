import { inject, Service } from '@angular/core';
import { DialogCssClass, DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { TranslateService } from '@ngx-translate/core';

const GOOGLE_CALENDAR = 'https://calendar.google.com/calendar/u/0';

/** Lets the member's own calendar follow their bookings. */
@Service()
export class SyncCalendarsService {
  private readonly dialogService = inject(DialogService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  async syncWithGoogleCalendar(): Promise<void> {
    const feed = this.getFeed();
    if (!feed) return;
    const steps = [1, 2, 3, 4].map((step) => this.translateService.instant(`redirectGoogleCalendarSteps.${step}`));
    const question = steps.join('<br>');
    if (await this.dialogService.showConfirmationYesNoMessage(question, 'syncGoogleCalendar', DialogCssClass.LARGE)) {
      window.open(`${GOOGLE_CALENDAR}?cid=${encodeURIComponent(feed)}`, '_system', 'noopener');
    }
  }

  /** The system takes the address itself. */
  syncWithAppleCalendar(): void {
    const feed = this.getFeed();
    if (feed) window.open(feed, '_self');
  }

  private getFeed(): string {
    const feed = this.loggedSessionService.getMyDetails().calendarSubscription.replace('https', 'webcal');
    if (!feed) this.toasterService.showErrorMessage();
    return feed;
  }
}
