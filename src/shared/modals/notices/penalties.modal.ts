import { Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { isSameYear } from 'date-fns';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import type { ActivePenalty } from '@app/models/accounts/user-details';
import { parseDate } from '@app/models/common/parse-date';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { NoticePageComponent } from './notice-page.component';

const LAST_MINUTE = '23:59';

/** What the member may not do for now, and until when. */
@Component({
  selector: 'penalties-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, NoticePageComponent, TranslatePipe],
  template: `
    <notice-page>
      <big-image-info-text
        iconClass="far fa-whistle"
        iconColor="light_blue"
        [titleText]="'oops' | translate"
        [subtitleText]="(hasFinancialPenalties ? 'user_has_financial_penalties' : 'user_has_penalties') | translate"
        [extraCardTexts]="cardTexts"
        [transparentCard]="true"
      />
      @if (hasFinancialPenalties) {
        <custom-color-button [text]="'pay_penalty' | translate" [textUppercase]="true" (buttonClick)="payPenalty()" />
      }
      <custom-color-button
        [background]="hasFinancialPenalties ? 'transparent' : 'blue'"
        [text]="'understood' | translate"
        [textUppercase]="true"
        (buttonClick)="modalElement.dismiss()"
      />
    </notice-page>
  `,
})
export class PenaltiesModal {
  private readonly datesService = inject(DatesService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  private readonly penalties = inject(LoggedSessionService).getMyDetails().activePenalties;

  protected readonly modalElement = inject(IonModalToken);
  protected readonly hasFinancialPenalties = this.penalties.some(({ extraFee }) => extraFee);
  protected readonly cardTexts = [
    ...this.penalties.map((penalty) => this.describe(penalty)),
    this.translateService.instant('contact_center_by_penalty'),
  ];

  protected async payPenalty(): Promise<void> {
    await this.modalElement.dismiss();
    this.routingService.goToMyPenalties();
  }

  private describe(penalty: ActivePenalty): string {
    const key = restrictionKey(penalty);
    const restriction = key && this.translateService.instant(key);
    const { startTimestamp, endTimestamp } = penalty;
    if (!endTimestamp) return `${restriction} (${this.translateService.instant('no_end_date')})`;
    return `${restriction} ${this.describePeriod(startTimestamp, endTimestamp).toLowerCase()}`;
  }

  private describePeriod(startTimestamp: string, endTimestamp: string): string {
    // A penalty of exactly a year would start and end on the same date without the year.
    const isWithinYear = isSameYear(parseDate(startTimestamp), parseDate(endTimestamp));
    const [start, end] = [startTimestamp, endTimestamp].map((timestamp) =>
      isWithinYear ? this.datesService.getShortDate(timestamp) : this.datesService.getDateShortMonthYearFormat(timestamp),
    );
    if (start === end) return this.translateService.instant('for_date', { date: start });
    const isInclusive = this.datesService.getTimeInHoursMinutes(endTimestamp) === LAST_MINUTE;
    const lastDay = isInclusive ? `${end} (${this.translateService.instant('inclusive')}) ` : end;
    return this.translateService.instant('from_and_to', { start_date: start, end_date: lastDay });
  }
}

function restrictionKey({ accessRestricted, bookingRestricted, bookingMeanwhileRestricted }: ActivePenalty): string {
  if (bookingRestricted || bookingMeanwhileRestricted) {
    return accessRestricted ? 'access_and_booking_control_restriction' : 'boooking_control_restriction';
  }
  return accessRestricted ? 'access_control_forbidden' : '';
}
