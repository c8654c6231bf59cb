/*
 * Takes a member through the modals that follow a login, one at a time. getModalsNeededData
 * condenses the user details into the conditions, openModals turns them into a fixed list of
 * steps, and showInTurn runs the list until it ends, a step answers false or the session changes.
 * Most modals are loaded with a dynamic import when their turn comes. The private open method
 * presents a single modal and returns the value it was dismissed with, which the steps that can be
 * refused turn into true or false.
 */
import { inject, Injector, Service, type Type } from '@angular/core';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { DeviceApp } from '@app/core/device/device-app';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { ProductTourService } from '@app/core/updates/product-tour.service';
import { RUNNING_VERSION, UpdateService } from '@app/core/updates/update.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { LoginAccount } from '@app/models/accounts/login-account';
import type { UserDetails, UserTerms } from '@app/models/accounts/user-details';
import { CustomField, UserFieldId } from '@app/models/forms/custom-field';
import { MODAL_BACK_BUTTON_PRIORITY } from '@app/shared/modals/back-button-priority';
import { ModalController } from '@app/core/overlays/modal-controller';
import { TranslateService } from '@ngx-translate/core';
import { Subscription } from 'rxjs';
import { BiometricsService } from './biometrics.service';

/**
 * The conditions that openModals checks, fixed at login. What can change between two steps, such
 * as the email address, is read again from the session.
 */
export interface ModalsNeededData {
  isTesklinkUser: boolean;
  hasConfirmedEmail: boolean;
  hasActivePenalties: boolean;
  hasDefaultPassword: boolean;
  hasPastPendingPayments: boolean;
  email: string;
  terms: UserTerms;
  requiredFields: CustomField[];
}

/**
 * Opens modals one after another. Stops and returns false when the member refuses one. Stops and returns true when another
 * member signs in, which closes the open modal.
 */
export async function showInTurn(...notices: (() => Promise<unknown>)[]): Promise<boolean> {
  // Taken before the first modal, so each later comparison is with the session that this sequence
  // began in.
  const session = sessionIdentity.current;
  for (const show of notices) {
    const answer = await show();
    // Has to come before the check of the answer. A modal closed by the change of session may give
    // false, which would otherwise count as a refusal by the new member.
    if (session !== sessionIdentity.current) return true;
    // Just the value false stops the sequence. A step that returns nothing gives undefined, and
    // the next one follows.
    if (answer === false) return false;
  }
  return true;
}

/** The modals that a member must answer before using the app, and their order after a login. */
@Service()
export class SignInModalsService {
  private readonly biometricsService = inject(BiometricsService);
  private readonly deviceApp = inject(DeviceApp);
  /**
   * Gets services whose classes are loaded with a dynamic import. A field with inject would need a
   * static import of the class, which would load it together with this service.
   */
  private readonly injector = inject(Injector);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalController = inject(ModalController);
  private readonly productTourService = inject(ProductTourService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly translateService = inject(TranslateService);
  private readonly updateService = inject(UpdateService);
  private readonly utilitiesService = inject(UtilitiesService);

  /**
   * The list of penalties is reduced to a yes or no, and isTesklinkUser is the one value that
   * comes from the account instead of the user details.
   */
  static getModalsNeededData(userDetails: UserDetails, account: LoginAccount): ModalsNeededData {
    const { hasConfirmedEmail, activePenalties, hasDefaultPassword, hasPastPendingPayments, email, terms, requiredFields } =
      userDetails;
    return {
      isTesklinkUser: account.isTesklinkUser,
      hasConfirmedEmail,
      hasActivePenalties: activePenalties.length > 0,
      hasDefaultPassword,
      hasPastPendingPayments,
      email,
      terms,
      requiredFields,
    };
  }

  /** Opens the modals after a login. Returns false when the member refuses a required one. */
  openModals(data: ModalsNeededData): Promise<boolean> {
    const isDemoUser = this.loggedSessionService.isDemoUser();
    // The steps are functions, so their conditions are evaluated when their turn comes. The tours
    // go before setAppVersion because openProductTours still needs the earlier cached version for
    // its comparison. Terms, email and missing data can end the sequence with false: a demo user
    // passes the last two at once, and a confirmed address also passes the email step.
    return showInTurn(
      () => this.openProductTours(),
      async () => this.utilitiesService.setAppVersion(),
      () => this.openTermsAndConditionsModals(data.terms),
      async () => {
        // The braces return nothing, so closing the sign-up modal does not count as a refusal.
        if (await this.tesklinkService.canSignUpOnSocial()) await (await this.loadModalService()).openSignupModal(true, false);
      },
      () => this.biometricsService.openBiometricModal(),
      async () => isDemoUser || (data.email && data.hasConfirmedEmail) || this.openVerifyEmailModal(),
      async () => {
        if (!isDemoUser && data.hasPastPendingPayments) await this.openPendingPaymentsModals();
      },
      () => this.openRenewMembershipModal(),
      async () => isDemoUser || this.openPendingInfoModal(this.withoutKnownEmail(data.requiredFields)),
      async () => {
        if (data.hasActivePenalties) await this.openPenaltiesModal();
      },
      async () => {
        // Skipped for a Tesklink user even when hasDefaultPassword is true.
        if (!data.isTesklinkUser && data.hasDefaultPassword) await this.openPasswordModal();
      },
    );
  }

  async openProductTours(): Promise<void> {
    // The tours of an update come first, and just when the cached version is below the running
    // one. Pending tours are handled in both cases.
    if (this.updateService.cachedVersionLowerThanParamVersion(RUNNING_VERSION)) {
      await this.updateService.showProductToursOnUpdate();
    }
    await this.productTourService.showPendingProductTours();
  }

  /**
   * The Corvix terms come first, and refusing them returns false before the centre's documents are
   * shown. When neither is required the result is true without a modal. For the documents, any
   * answer other than true counts as a refusal.
   */
  async openTermsAndConditionsModals(terms: UserTerms): Promise<boolean> {
    if (terms.requiresCorvix && !(await this.openCorvixTerms(terms.corvixTermsText))) return false;
    if (!terms.requiresCenter) return true;
    return (await (await this.loadModalService()).openAcceptSignDocument(terms.centerIdDocuments)) === true;
  }

  /**
   * The modal gets `send` as a property, so the acceptance can be sent from inside it. The result
   * is true when it is dismissed with 'accept'; any other value gives false and ends the sequence.
   */
  async openCorvixTerms(htmlTerms: string): Promise<boolean> {
    const [{ TermsAndConditionsModal }, { AcceptTermsUseCase }] = await Promise.all([
      import('@app/shared/modals/terms/terms-and-conditions.modal'),
      import('@app/use-cases/documents/accept-terms.case'),
    ]);
    const acceptText = this.translateService.instant('accept');
    const title = 'accept_terms_and_conditions_title';
    const send = () => this.injector.get(AcceptTermsUseCase).acceptCorvixTerms();
    return (await this.open(TermsAndConditionsModal, title, true, { htmlTerms, acceptText, send })) === 'accept';
  }

  /**
   * An empty list is a success without a modal, so removing the email field can make this step
   * disappear. Otherwise a modal dismissed without data gives undefined, hence false, and counts
   * as a refusal.
   */
  async openPendingInfoModal(fields: CustomField[]): Promise<boolean> {
    if (!fields.length) return true;
    const { PendingInfoModal } = await import('@app/pages/accounts/modals/pending-info.modal');
    const componentProps = { fields: fields.map((field) => this.prepareField(field)) };
    return Boolean(await this.open(PendingInfoModal, 'complete_the_registration', true, componentProps));
  }

  /**
   * A falsy dismissal value becomes false here, which stops showInTurn.
   */
  async openVerifyEmailModal(): Promise<boolean> {
    const { VerifyEmailModal } = await import('@app/pages/accounts/modals/verify-email.modal');
    return Boolean(await this.open(VerifyEmailModal, 'validate_your_email', true));
  }

  /**
   * Optional: it may be closed through the backdrop, and its answer is dropped, so it cannot stop
   * the sequence.
   */
  async openPenaltiesModal(): Promise<void> {
    const { PenaltiesModal } = await import('@app/shared/modals/notices/penalties.modal');
    await this.open(PenaltiesModal, 'user_has_penalties', false);
  }

  async openPasswordModal(): Promise<void> {
    const { ChangePasswordModal } = await import('@app/pages/accounts/modals/change-password.modal');
    await this.open(ChangePasswordModal, 'changePassword', false);
  }

  async openPendingPaymentsModals(): Promise<void> {
    await (await this.loadModalService()).openPendingPaymentsModals();
  }

  async openRenewMembershipModal(): Promise<void> {
    const { MembershipService } = await import('../memberships/membership.service');
    await this.injector.get(MembershipService).openRenewMembershipModal();
  }

  private async loadModalService() {
    const { ModalService } = await import('@app/shared/modals/modal.service');
    return this.injector.get(ModalService);
  }

  /** Returns the value that the modal is dismissed with. A mandatory modal closes only by its own buttons. */
  private async open(component: Type<unknown>, titleKey: string, isMandatory: boolean, componentProps = {}): Promise<unknown> {
    // For a mandatory modal backdropDismiss is false, so a tap beside it does not close it.
    const modal = await this.modalController.create({
      component,
      componentProps,
      backdropDismiss: !isMandatory,
      titleKey,
    });
    // The empty handler takes the back button at modal priority, so that pressing it does not
    // close a mandatory modal. It is registered before the modal is presented. For an optional
    // modal the empty subscription lets the code below unsubscribe without a check.
    const backButton = isMandatory
      ? this.deviceApp.onBackButton(MODAL_BACK_BUTTON_PRIORITY, () => undefined)
      : Subscription.EMPTY;
    await modal.present();
    const { data } = await modal.onDidDismiss<unknown>();
    // Must follow the dismissal: released earlier, the back button would work again while the
    // modal is open, and if it were kept, the empty handler would stay registered afterwards.
    backButton.unsubscribe();
    return data;
  }

  /** The member may have entered the address in a previous modal. */
  private withoutKnownEmail(fields: CustomField[]): CustomField[] {
    // Reads the current details, not the data from the login, because the email step runs before
    // this one. If an address is known by now, a list of email and phone shrinks to phone;
    // otherwise it stays as it is.
    return this.loggedSessionService.getMyDetails().email
      ? fields.filter(({ idField }) => idField !== UserFieldId.EMAIL)
      : fields;
  }

  /** The server expects the id of a choice. Its standard fields have translation keys as names. */
  private prepareField(field: CustomField): CustomField {
    // A choice with idValue 12 and the text 'Red' leaves with the valueText '12'. The spreads copy
    // the field and each value, so the originals in the list keep their text. The name of a custom
    // field becomes the placeholder unchanged, while other names are translated first.
    return CustomField.of({
      ...field,
      values: field.values.map((value) => ({ ...value, valueText: String(value.idValue) })),
      placeholder: field.isCustomField ? field.name : this.translateService.instant(field.name),
    });
  }
}
