import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { BOOKED_ON } from '@app/core/api/api.enumerations';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ChangeService } from '@app/core/loading/change.service';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import type { AppData } from '@app/models/center/app-data';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber } from '@app/models/common/read';
import { JoinFullError, type Sent, TOLD, type UseCaseResult } from '@app/models/common/use-case-result';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption, type EquipmentOption } from '@app/models/sessions/activity-session-option';
import { BestBookingOptionType } from '@app/models/sessions/best-booking-option-type';
import { SessionJoinError } from '@app/models/sessions/session-join-error';
import { WaitingListEnrollmentType } from '@app/models/sessions/waiting-list';
import type { UserSession } from '@app/services/activities/sessions.service';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { TranslateService } from '@ngx-translate/core';
import { BookingAgreementService } from '../bookings/booking-agreement.service';
import { remindToPay } from '../bookings/remind-to-pay';

export enum ActivityJoinType {
  JOIN_STANDARD = 0,
  JOIN_WAITING_LIST = 1,
}

/** What a member filled in before booking, as the request's own keys. */
export type FormValues = Record<string, unknown>;

export interface JoinOptions {
  equipment?: EquipmentOption | null;
  /** Only for an ordered waiting list. */
  enrollmentType?: WaitingListEnrollmentType | null;
  /** The caller takes the payment at once: nothing is said about paying in time. */
  payRightAfter?: boolean;
  /** The caller deals itself with a session that has become full. */
  reportFull?: boolean;
}

/** Books a session or puts the member on its waiting list: `getFormData`, `execute`, `handleResponse`. */
@Service()
export class ActivityJoinCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bookingAgreementService = inject(BookingAgreementService);
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly translateService = inject(TranslateService);

  /** Terms, form and confirmation. Null: the member has turned back. */
  async getFormData(type: ActivityJoinType, session: ActivitySessionOption, center: AppData): Promise<FormValues | null> {
    const isWaitingList = type === ActivityJoinType.JOIN_WAITING_LIST;
    const values = await this.bookingAgreementService.ask(isWaitingList ? '' : session.specialTermsHtml, session.formFields);
    if (!values) return null;
    const question = isWaitingList
      ? this.translate('joinWaitingActivityPreviousConfirmation')
      : this.getJoinActivityMessage(session, center);
    return (await this.dialogService.showConfirmationMessage(question)) ? values : null;
  }

  /** Markup, one line for each thing that the member should check. */
  getJoinActivityMessage(session: ActivitySessionOption, { name }: AppData): string {
    const times = [session.startTimestamp, session.endTimestamp].map((time) => this.datesService.getTimeInHoursMinutes(time));
    return dialogMessage(this.translateService, 'bookActivityPreviousConfirmation', {}, [
      ['sportCentre', name],
      ['activity', session.name],
      ['date', this.datesService.getShortDate(session.startTimestamp)],
      ['time', times.join(' - ')],
      ['price', this.getPriceMessage(session)],
    ]);
  }

  /** A membership pays for the member, never for guests: what they cost is said as well. */
  getPriceMessage(session: ActivitySessionOption): string {
    const { paymentData, price } = session;
    const { bestOption, idMembership, vouchers } = paymentData;
    const amount = priceOrFree(price, this.translateService);
    const membership =
      bestOption === BestBookingOptionType.MEMBERSHIP &&
      this.sessionRecords.member()?.activeMemberships.find(({ id }) => id === idMembership);
    if (membership) {
      const text = this.translate('includedInYourMembership', { membershipName: membership.name });
      return price > 0 ? `${text} + ${amount}` : text;
    }
    const [voucher] = vouchers;
    if (!session.isPaidByVoucher() || !voucher) return amount;
    return this.translate('autoVoucherPayment', { nSlots: session.slotsOf(voucher), voucherName: voucher.name });
  }

  /** Without an answer the booking may stand all the same: load the session again. */
  execute(
    session: ActivitySessionOption,
    formValues: FormValues,
    type: ActivityJoinType,
    options: JoinOptions = {},
  ): Promise<Sent> {
    return type === ActivityJoinType.JOIN_STANDARD
      ? this.joinActivity(session, formValues, options)
      : this.joinWaitingList(session, formValues, options);
  }

  /** What the lost answer would have said, told by the session loaded again. */
  found(type: ActivityJoinType, now: UserSession | false, { payRightAfter }: JoinOptions = {}): UseCaseResult | null {
    if (now instanceof ActivitySessionAttended) {
      return payRightAfter ? payNext(now.totalDueToPay) : this.confirm(now.totalDueToPay > 0 ? now.timeToDead : 0);
    }
    const isWaiting = now instanceof ActivitySessionOption && now.userInfo.waiting;
    return type === ActivityJoinType.JOIN_WAITING_LIST && isWaiting ? this.confirmWaiting() : null;
  }

  async handleResponse(result: UseCaseResult): Promise<void> {
    if (result.success !== ResponseStatus.SUCCESS) this.changeService.tell(result);
    else if (result.message) await this.dialogService.showMessage(result.message);
  }

  private async joinActivity(
    session: ActivitySessionOption,
    formValues: FormValues,
    { equipment, payRightAfter, reportFull }: JoinOptions,
  ): Promise<Sent> {
    const { discount } = session;
    const price = session.isPaidByVoucher() ? 0 : session.price;
    const params = (ids: MyIds): ApiParams => ({
      ...asAuthor(ids),
      id_activity_calendar: session.idSession,
      n_guests: session.nGuests,
      booked_on: BOOKED_ON,
      ...(formValues as ApiParams),
      ...(equipment ? { id_equipment: equipment.id } : {}),
      ...(discount ? { disCode: discount.id } : {}),
    });
    const result = await this.authService.send(this.apiRoutes.bookActivityCalendarUrl(), params, {
      errors: 'error.joinActivity.',
      // A session that can't be booked yet says from when on.
      values: () => ({
        date: this.datesService.getDateMonthYearNumericFormat(session.firstBookableTimestamp),
        time: this.datesService.getTimeInHoursMinutes(session.firstBookableTimestamp),
      }),
      read: (reply) =>
        payRightAfter ? payNext(price) : this.confirm(price > 0 ? readNumber(reply['booking_data']?.time_to_dead) : 0),
    });
    if (result.success === ResponseStatus.SUCCESS) GoogleAnalyticsService.trackEvent(AnalyticsEvent.BOOK);
    if (!reportFull || Number(result.code) !== SessionJoinError.FULL) return result;
    return { ...TOLD, joinSuccess: JoinFullError.API_SESSION_FULL_ERROR };
  }

  private joinWaitingList(
    { idSession }: ActivitySessionOption,
    formValues: FormValues,
    { enrollmentType }: JoinOptions,
  ): Promise<Sent> {
    const params = (ids: MyIds): ApiParams => ({
      ...asAuthor(ids),
      id_activity_calendar: idSession,
      ...(enrollmentType ? { automatic_enrollment: enrollmentType === WaitingListEnrollmentType.AUTOMATIC } : {}),
      ...(formValues as ApiParams),
    });
    return this.authService.send(this.apiRoutes.bookWaitingActivityCalendarUrl(), params, {
      errors: 'error.joinActivityWaiting.',
      read: () => this.confirmWaiting(),
    });
  }

  private confirm(secondsToPay: number): UseCaseResult {
    const booked = this.translate('bookConfirmation');
    return {
      success: ResponseStatus.SUCCESS,
      message: secondsToPay ? `${booked}<br>${remindToPay(this.translateService, secondsToPay)}` : booked,
    };
  }

  private confirmWaiting(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translate('joinWaitingActivityConfirmation') };
  }

  private translate(key: string, values?: Record<string, string | number>): string {
    return this.translateService.instant(key, values);
  }
}

/** The caller takes this payment at once, and says how it ended. */
function payNext(price: number): UseCaseResult {
  return { success: ResponseStatus.SUCCESS, message: '', price };
}
