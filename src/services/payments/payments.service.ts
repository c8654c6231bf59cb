import { inject, Service } from '@angular/core';
import { PAYMENT_PLATFORM } from '@app/core/api/api.enumerations';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { quietly } from '@app/core/loading/changes';
import type { Load } from '@app/core/loading/load';
import type { Try } from '@app/core/loading/unfinished.service';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { entryPointSession } from '@app/core/storage/entry-point-session';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { environment } from '@app/environments/environment';
import type { MyIds } from '@app/models/accounts/my-ids';
import { type ColorClass, ResponseStatus } from '@app/models/common/enumerations';
import { DONE, NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { CourseSession } from '@app/models/courses/course-session';
import { PaidStatus } from '@app/models/payment/paid-status';
import type { PaymentCountdown } from '@app/models/payment/payment-countdown';
import { paymentRequestKeys, type PreparePaymentItem } from '@app/models/payment/payment-item-type';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import type { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ModalService } from '@app/shared/modals/modal.service';
import type { WebViewResult } from '@app/shared/modals/web-view/web-view-result';
import { TranslateService } from '@ngx-translate/core';
import { defer, firstValueFrom } from 'rxjs';

export const PREPARE_PAYMENTS_URL = `${environment.baseUrl}payments/preparePayments.php`;

const PAYMENT_SUCCESS_MESSAGE = 'paymentSuccess';
const NOT_PAID_IN_TIME = 'activity_session_cancelled_reason.3';

const STATUS_CLASSES: Partial<Record<PaidStatus, ColorClass>> = {
  [PaidStatus.PAID]: 'green__color',
  [PaidStatus.PENDING]: 'assertive__color',
  [PaidStatus.ONLINE_PENDING]: 'assertive__color',
  [PaidStatus.DEPOSIT]: 'assertive__color',
  [PaidStatus.PARTIALLY_PAID]: 'assertive__color',
};

/** Every online payment goes through the centre's payment pages, which say themselves when the money has arrived. */
@Service()
export class PaymentsService {
  private readonly applicationService = inject(ApplicationService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalService = inject(ModalService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /** The payment pages read their parameters as they stand, each behind a "&". */
  buildUrl(address: string, params: Record<string, string | number | boolean>): string {
    return `${address}?${Object.entries(params)
      .map(([key, value]) => `&${key}=${value}`)
      .join('')}`;
  }

  prepareBookingOnlinePayments(items: readonly PreparePaymentItem[], ids: MyIds = this.loggedSessionService.getMyIds()): string {
    return this.preparePayment(ids, PAYMENT_PLATFORM, paymentRequestKeys(items));
  }

  /** For what the shop sells. The payment pages know it by the API user of this build, and bookings by a fixed word. */
  preparePurchase(items: Record<string, string | number>): string {
    return this.preparePayment(this.loggedSessionService.getMyIds(), environment.apiCredentials.u, items);
  }

  /** The payment page closes by itself when its time is over, and with `closing`. */
  async payOnline(
    url: string,
    countdown: PaymentCountdown | null = null,
    onSuccess?: () => void,
    closing?: Promise<void>,
  ): Promise<WebViewResult> {
    GoogleAnalyticsService.trackEvent(AnalyticsEvent.BEGIN_CHECKOUT);
    const modal = await this.modalService.createBasicWebViewModal(
      'payment',
      url,
      '',
      false,
      countdown && {
        countdown: countdown.secondsToDead,
        maxSeconds: (countdown.deadTimeStamp.getTime() - countdown.bookedTimestamp.getTime()) / 1000,
      },
      PAYMENT_SUCCESS_MESSAGE,
      onSuccess,
    );
    await modal.present();
    void closing?.then(() => modal.dismiss());
    const { data } = await modal.onDidDismiss<WebViewResult>();
    this.reloadMember();
    return data ?? { success: ResponseStatus.PROCESS_CANCELLED, data: {} };
  }

  /** False: the payment page was closed before its message came, and the money may have arrived all the same. */
  async pay(url: string, countdown: PaymentCountdown | null = null): Promise<boolean> {
    return (await this.payOnline(url, countdown)).success === ResponseStatus.SUCCESS;
  }

  /** Buys something new: `onPaid` runs once, when the payment page says that the money came, and the page may stay open after it. */
  async payNew(url: string, onPaid: () => void, { closing, end, isLeft }: Try): Promise<Sent> {
    if (isLeft) return { success: ResponseStatus.PROCESS_CANCELLED };
    const session = sessionIdentity.current;
    let isPaid = false;
    void closing.then(() => !isPaid && this.toasterService.showInfoMessage('paid_in_other_tab'));
    const finish = () => {
      if (isPaid || session !== sessionIdentity.current) return;
      isPaid = true;
      // At a sign-up a reload must not offer the same again.
      if (this.routingService.routeIsAnEntryPoint()) entryPointSession.note({ hasBought: true });
      onPaid();
      end();
    };
    await this.payOnline(url, null, finish, closing);
    return isPaid ? DONE : NO_ANSWER;
  }

  /**
   * Pays something that a page shows: `open` says whether the payment page has told that the money came. Without that the page shows
   * how it stands, and the member is told when the time to pay ran out and it `isGone`.
   */
  payFor<T>(load: Load<T>, open: () => Promise<boolean>, isGone?: (now: T) => boolean): Promise<UseCaseResult> {
    return this.tellIfGone(load, async () => ((await open()) ? DONE : NO_ANSWER), isGone);
  }

  /** When the time to pay is over: a slow bank or another tab may have paid. True when the place is gone, which the member has read then. */
  async isLost<T>(load: Load<T>, isGone: (now: T) => boolean): Promise<boolean> {
    return Boolean((await this.tellIfGone(load, null, isGone)).message);
  }

  private async tellIfGone<T>(
    load: Load<T>,
    request: Parameters<Load<T>['change']>[0],
    isGone: (now: T) => boolean = () => false,
  ): Promise<UseCaseResult> {
    const result = await load.change(request, (now) => ({
      success: ResponseStatus.PROCESS_CANCELLED,
      message: isGone(now) ? this.translateService.instant(NOT_PAID_IN_TIME) : undefined,
    }));
    if (result.message) this.toasterService.showInfoMessage(result.message);
    return result;
  }

  /** Credit may be spent or bought, and debts paid. On a public page somebody else pays than the member of this device. */
  reloadMember(): void {
    if (this.routingService.routeIsAnEntryPoint()) return;
    quietly(defer(() => this.loggedSessionService.reloadUserDetailsData())).subscribe();
  }

  /** Whether the member can pay it now in some way: with credit, online or with a voucher. */
  async canPayBooking(
    booking: ActivitySessionAttended | CourseSession | ResourceBookingAttended,
    option: PaymentOption,
  ): Promise<boolean> {
    const due = booking instanceof ResourceBookingAttended ? booking.myTotalDueToPay : booking.totalDueToPay;
    if (due <= 0) return false;
    if (!(booking instanceof CourseSession) && booking.vouchers.length > 0) return true;
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    if (!center) return false;
    const amount = option === PaymentOption.DEPOSIT ? booking.deposit : due;
    const hasCredit = center.hasCreditEnabled && this.loggedSessionService.getMyDetails().credit >= amount;
    return hasCredit || center.hasOnlinePaymentsEnabled();
  }

  getPaymentStatusClass(status: PaidStatus): ColorClass | '' {
    return STATUS_CLASSES[status] ?? '';
  }

  private preparePayment({ idApplication, idUser }: MyIds, platform: string, items: Record<string, string | number>): string {
    return this.buildUrl(PREPARE_PAYMENTS_URL, {
      id_application: idApplication,
      id_user: idUser,
      mobile: true,
      platform,
      ...items,
    });
  }
}
