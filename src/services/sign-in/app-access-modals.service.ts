import { inject, Service } from '@angular/core';
import { AppAccessStatus, AppAccessStatusStore } from '@app/core/session/app-access-status.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LoginError } from '@app/models/accounts/login-error';
import type { ActivePenalty } from '@app/models/accounts/user-details';
import type { CustomField } from '@app/models/forms/custom-field';
import { BiometricsService } from './biometrics.service';
import { LoginAndLogoutBridgeService } from './login-and-logout-bridge.service';
import { showInTurn, SignInModalsService } from './sign-in-modals.service';

/**
 * Opens the modals that follow the start of the app; which ones depends on how often the member has started it. When the member
 * refuses one, the session ends and no further modal opens.
 */
@Service()
export class AppAccessModalsService {
  private readonly appAccessStatusStore = inject(AppAccessStatusStore);
  private readonly biometricsService = inject(BiometricsService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly signInModalsService = inject(SignInModalsService);

  async openModals(): Promise<void> {
    switch (this.appAccessStatusStore.getAppAccessStatus()) {
      case null:
        this.appAccessStatusStore.setAppAccessStatus(AppAccessStatus.FIRST);
        return this.openFirstAccessModals();
      case AppAccessStatus.FIRST:
        this.appAccessStatusStore.setAppAccessStatus(AppAccessStatus.SECOND);
        return this.openSecondAccessModals();
      case AppAccessStatus.SECOND:
        this.appAccessStatusStore.setAppAccessStatus(AppAccessStatus.SUBSEQUENT);
        return this.openSubsequentAccessModals();
      default:
        return this.openSubsequentAccessModals();
    }
  }

  async openFirstAccessModals(): Promise<void> {
    if (await this.openPendingEmailModal()) {
      this.appAccessStatusStore.setAppAccessStatus(null);
      return;
    }
    const { terms, requiredFields } = this.loggedSessionService.getMyDetails();
    const isDone = await showInTurn(
      () => this.signInModalsService.openTermsAndConditionsModals(terms),
      () => this.askMissingFields(requiredFields),
      () => this.openProductToursModal(),
    );
    if (!isDone) this.manageLoginError();
  }

  async openSecondAccessModals(): Promise<void> {
    if (await this.openPendingEmailModal()) {
      this.appAccessStatusStore.setAppAccessStatus(AppAccessStatus.FIRST);
      return;
    }
    const { activePenalties, hasDefaultPassword, isTesklinkUser, requiredFields } = this.loggedSessionService.getMyDetails();
    const isDone = await showInTurn(
      () => this.openPendingPaymentsModals(),
      () => this.openPenaltiesModal(activePenalties),
      () => this.askMissingFields(requiredFields),
      async () => {
        if (!isTesklinkUser && hasDefaultPassword) await this.signInModalsService.openPasswordModal();
      },
      () => this.biometricsService.openBiometricModal(),
    );
    if (!isDone) this.manageLoginError();
  }

  async openSubsequentAccessModals(): Promise<void> {
    if (await this.openPendingEmailModal()) return;
    const { activePenalties, terms } = this.loggedSessionService.getMyDetails();
    const hasTermsToAccept = terms.requiresCenter || terms.requiresCorvix;
    const isDone = await showInTurn(
      () => this.openPendingPaymentsModals(),
      () => this.signInModalsService.openRenewMembershipModal(),
      () => this.openPenaltiesModal(activePenalties),
      () => (hasTermsToAccept ? this.signInModalsService.openTermsAndConditionsModals(terms) : this.openProductToursModal()),
    );
    if (!isDone) this.manageLoginError();
  }

  /** Returns true when the modal was opened, whatever its result: then no other modal follows at this start. */
  async openPendingEmailModal(): Promise<boolean> {
    const { email, hasConfirmedEmail } = this.loggedSessionService.getMyDetails();
    if (this.loggedSessionService.isDemoUser() || (email && hasConfirmedEmail)) return false;
    await this.signInModalsService.openVerifyEmailModal();
    return true;
  }

  openProductToursModal(): Promise<void> {
    return this.signInModalsService.openProductTours();
  }

  manageLoginError(): void {
    const { isTesklinkUser } = this.loggedSessionService.getMyDetails();
    const error = isTesklinkUser ? LoginError.GO_TO_SELECT_SOCIAL_CENTER : LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT;
    void this.loginAndLogoutBridgeService.manageLoginError(error);
  }

  private async openPendingPaymentsModals(): Promise<void> {
    const { hasPastPendingPayments } = this.loggedSessionService.getMyDetails();
    if (!this.loggedSessionService.isDemoUser() && hasPastPendingPayments) {
      await this.signInModalsService.openPendingPaymentsModals();
    }
  }

  private async openPenaltiesModal(penalties: ActivePenalty[]): Promise<void> {
    if (penalties.length) await this.signInModalsService.openPenaltiesModal();
  }

  private async askMissingFields(fields: CustomField[]): Promise<boolean> {
    return this.loggedSessionService.isDemoUser() || this.signInModalsService.openPendingInfoModal(fields);
  }
}
