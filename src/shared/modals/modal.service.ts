import { inject, SecurityContext, Service, type Type } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import type { ModalOptions } from '@ionic/angular';
import { ModalController } from '@app/core/overlays/modal-controller';
import { TranslateService } from '@ngx-translate/core';
import { DeviceApp } from '@app/core/device/device-app';
import { DeviceScreen } from '@app/core/device/device-screen';
import { quietly, recordChange } from '@app/core/loading/changes';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { ProductTourBackground } from '@app/core/updates/product-tour-background';
import { ServerHtmlService } from '@app/core/utilities/server-html.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { environment } from '@app/environments/environment';
import { DeleteAccountError } from '@app/models/accounts/delete-account-error';
import type { LoginAccount } from '@app/models/accounts/login-account';
import type { CustomField } from '@app/models/forms/custom-field';
import { defer } from 'rxjs';
import { MODAL_BACK_BUTTON_PRIORITY } from './back-button-priority';
import type { UpdateInfoCard } from './tours/update-info-card';
import type { WebViewCountdown } from './web-view/web-view-result';

export interface SignUpModalProps {
  isSportToSocialSignup?: boolean;
  canLoginWithIdCard?: boolean;
}

/** The page on which a member settles what is left to pay. */
export const SOLVE_PENDING_PAYMENTS_URL = `${environment.baseUrl}payments/redsys/teskcash/solvePendingPayments.php?check_status_by_user_default_method=true&type=pending_payment_error`;

/** Must be answered: neither a tap outside nor the back button closes it. */
const MANDATORY: Partial<ModalOptions> = { backdropDismiss: false };

/** Builds the modals that the whole app shares. Each one's code is loaded when it is opened. */
@Service()
export class ModalService {
  private readonly deviceApp = inject(DeviceApp);
  private readonly deviceScreen = inject(DeviceScreen);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalController = inject(ModalController);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly serverHtmlService = inject(ServerHtmlService);
  private readonly translateService = inject(TranslateService);

  /** The caller presents it and reads the `WebViewResult` that it closes with. */
  async createBasicWebViewModal(
    titleKey: string,
    url: string | null = null,
    html = '',
    changeBrightness = false,
    countdown: WebViewCountdown | null = null,
    awaitedIframeMessage = '',
    awaitedIframeMessageFunction?: () => void,
  ): Promise<HTMLIonModalElement> {
    const { BasicWebViewModal } = await import('./web-view/basic-web-view.modal');
    const componentProps: Record<string, unknown> = {
      titleKey,
      webViewUrl: url === null ? null : this.trustPage(url),
      webViewHtml: html ? this.serverHtmlService.convertStringToHtml(html) : null,
      awaitedIframeMessage,
      awaitedIframeMessageFunction,
    };
    if (!UtilitiesService.isWebPlatform()) {
      componentProps['brightness'] = { changeBrightness, currentBrightness: await this.deviceScreen.getBrightness() };
    }
    if (countdown) {
      componentProps['countdown'] = countdown.countdown;
      componentProps['countdownMaxSeconds'] = countdown.maxSeconds;
    }
    // Closed by Ionic, on a tap outside or the back button, it would return no result.
    return this.create(BasicWebViewModal, titleKey, componentProps, { backdropDismiss: false });
  }

  async createCustomBookingFormModal(fields: CustomField[]): Promise<HTMLIonModalElement> {
    const { CustomBookingFormModal } = await import('./custom-booking-form.modal');
    return this.create(CustomBookingFormModal, 'book', { fields });
  }

  async createTermsModal(htmlTerms: string, acceptText: string): Promise<boolean> {
    const { TermsAndConditionsModal } = await import('./terms/terms-and-conditions.modal');
    const title = 'accept_terms_and_conditions_title';
    return (await this.open(TermsAndConditionsModal, title, { htmlTerms, acceptText })) === 'accept';
  }

  /** The answers, or an empty record when the member left the form. */
  async openBookingFormModal(fields: CustomField[]): Promise<Record<string, unknown>> {
    const modal = await this.createCustomBookingFormModal(fields);
    await modal.present();
    return (await modal.onDidDismiss<Record<string, unknown> | false>()).data || {};
  }

  async showProductTours(tours: FeatureFlag[]): Promise<void> {
    for (const tour of tours) {
      if (tour === FeatureFlag.RECORDS_IMPROVEMENTS) await this.openRecordsImprovementsTour();
    }
  }

  async openRecordsImprovementsTour(): Promise<void> {
    const [{ ProductTourInitialModal }, { UpdateInfoModal }] = await Promise.all([
      import('./tours/product-tour-initial.modal'),
      import('./tours/update-info.modal'),
    ]);
    const title = 'update_info_records_improvements.1';
    const { invitation, updateInfoCards } = this.buildRecordsTour();
    await this.open(ProductTourInitialModal, title, { card: invitation }, MANDATORY);
    await this.open(UpdateInfoModal, title, { updateInfoCards }, MANDATORY);
  }

  async openSignupModal(isSportToSocialSignup: boolean, canLoginWithIdCard: boolean, customSignupUrl = ''): Promise<void> {
    if (isSportToSocialSignup) {
      await this.createSignupModal({ isSportToSocialSignup });
    } else if (customSignupUrl) {
      const modal = await this.createBasicWebViewModal('', customSignupUrl);
      await modal.present();
    } else {
      await this.createSignupModal({ canLoginWithIdCard });
    }
  }

  async createSignupModal(props: SignUpModalProps): Promise<void> {
    const { SignUpModal } = await import('@app/pages/accounts/sign-up/sign-up.modal');
    await this.open(SignUpModal, 'signUp', { ...props }, MANDATORY);
  }

  async openSepaInfoModal(): Promise<void> {
    const { ProcessingSepaInfoModal } = await import('./notices/processing-sepa-info.modal');
    const modal = await this.create(ProcessingSepaInfoModal, 'processing_sepa');
    await modal.present();
  }

  async createDeleteAccountModal(
    success: boolean,
    error = DeleteAccountError.NO_ERROR,
    tesklinkConfirmation = false,
  ): Promise<void> {
    const { DeleteAccountResultModal } = await import('@app/pages/profile/delete-account/delete-account-result.modal');
    const componentProps = { success, error, tesklinkConfirmation };
    await this.open(DeleteAccountResultModal, 'delete_my_account', componentProps);
  }

  /** The id of the chosen user, or null. */
  async createSelectSocialUserModal(idApplication: number, linkedAccounts: LoginAccount[]): Promise<number | null> {
    const { SelectSocialUserModal } = await import('./select-social-user.modal');
    return (await this.open<number | false>(SelectSocialUserModal, 'select_user', { idApplication, linkedAccounts })) || null;
  }

  async openPendingPaymentsModals(): Promise<void> {
    const { PendingPaymentsModal } = await import('./notices/pending-payments.modal');
    await this.open(PendingPaymentsModal, 'you_have_pending_payments', {}, MANDATORY);
    const { idApplication, idUser } = this.loggedSessionService.getMyIds();
    const url = `${SOLVE_PENDING_PAYMENTS_URL}&id_application=${idApplication}&id_user=${idUser}`;
    const modal = await this.createBasicWebViewModal('solvePayments', url);
    await recordChange(async () => {
      await modal.present();
      await modal.onDidDismiss();
    });
    // Else the next start asks for what was paid.
    quietly(defer(() => this.loggedSessionService.reloadUserDetailsData())).subscribe();
  }

  async createQRModal(dataToEncrypt: string, text = ''): Promise<void> {
    const { CustomQrComponent } = await import('./custom-qr.modal');
    await this.open(CustomQrComponent, 'QR', { dataToEncrypt, text }, MANDATORY);
  }

  /** True when every document was accepted or signed. */
  async openAcceptSignDocument(
    idDocuments: number[],
    isMembershipDocument = false,
    isWebDocument = false,
  ): Promise<boolean | undefined> {
    const { DocumentModal } = await import('./terms/document.modal');
    const componentProps = { idDocuments, isMembershipDocument, isWebDocument };
    return this.open(DocumentModal, 'document', componentProps, {
      backdropDismiss: isMembershipDocument || isWebDocument,
      cssClass: isWebDocument && UtilitiesService.isWebPlatform() ? 'web-document' : undefined,
    });
  }

  private create(
    component: Type<unknown>,
    titleKey: string,
    componentProps: Record<string, unknown> = {},
    options: Partial<ModalOptions> = {},
  ): Promise<HTMLIonModalElement> {
    return this.modalController.create({ component, componentProps, titleKey, ...options });
  }

  private async open<Result>(
    component: Type<unknown>,
    titleKey: string,
    componentProps: Record<string, unknown>,
    options: Partial<ModalOptions> = {},
  ): Promise<Result | undefined> {
    const modal = await this.create(component, titleKey, componentProps, options);
    // Else the back button would navigate the page behind the modal.
    const backButton =
      options.backdropDismiss === false ? this.deviceApp.onBackButton(MODAL_BACK_BUTTON_PRIORITY, () => undefined) : null;
    await modal.present();
    const { data } = await modal.onDidDismiss<Result>();
    backButton?.unsubscribe();
    return data;
  }

  private trustPage(url: string) {
    return this.sanitizer.bypassSecurityTrustResourceUrl(this.sanitizer.sanitize(SecurityContext.URL, url)!);
  }

  private buildRecordsTour(): { invitation: UpdateInfoCard; updateInfoCards: UpdateInfoCard[] } {
    const values = { appName: ApplicationService.getProfileName() ?? '' };
    const text = (index: number): string => this.translateService.instant(`update_info_records_improvements.${index}`, values);
    const image = (index: number) => `/assets/images/records/product-tour-${index}.png`;
    return {
      invitation: {
        img: image(1),
        title: text(1),
        subtitle: text(2),
        bottomTexts: [text(3)],
        buttonText: this.translateService.instant('take_the_tour'),
        buttonIcon: 'fal fa-chevron-right',
        background: ProductTourBackground.PURPLE,
        buttonBackground: 'white',
      },
      updateInfoCards: [
        { img: image(2), title: text(4), bottomTexts: [text(5)], background: ProductTourBackground.BLACK },
        { img: image(3), title: text(6), bottomTexts: [text(7)], background: ProductTourBackground.TESKFIT },
        {
          img: image(4),
          title: text(8),
          bottomTexts: [text(9)],
          background: ProductTourBackground.PURPLE,
        },
        {
          img: image(5),
          title: text(10),
          bottomTexts: [text(11)],
          background: ProductTourBackground.BLACK,
          buttonText: `${text(12)} 💪`,
          buttonBackground: 'white',
        },
      ],
    };
  }
}
