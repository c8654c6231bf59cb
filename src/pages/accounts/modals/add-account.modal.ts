import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { AccountsService } from '@app/core/session/accounts.service';
import type { Credentials } from '@app/models/accounts/credentials';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { BiometricButtonComponent, type BiometricResult } from '../biometrics/biometric-button.component';
import { AccountInputComponent } from './account-input.component';
import { AccountModalsService } from './account-modals.service';

const MIN_LENGTH = 3;

/** Signs in with one more account. The device remembers it beside the others. */
@Component({
  selector: 'add-account-modal',
  imports: [
    AccountInputComponent,
    BiometricButtonComponent,
    CustomColorButtonComponent,
    IonContent,
    ModalHeaderComponent,
    TranslatePipe,
  ],
  templateUrl: './add-account.modal.html',
  styleUrls: ['./account-modal.css', './add-account.modal.css'],
})
export class AddAccountModal {
  private readonly accountModalsService = inject(AccountModalsService);
  private readonly accountsService = inject(AccountsService);
  private readonly biometricsService = inject(BiometricsService);
  private readonly dialogService = inject(DialogService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly modalElement = inject(IonModalToken);
  private readonly translateService = inject(TranslateService);
  protected readonly username = signal('');
  protected readonly password = signal('');
  protected readonly showLoginWithBiometric = signal(false);
  /** Until one of them is changed. */
  protected readonly isRefused = linkedSignal({ source: () => this.username() + this.password(), computation: () => false });
  protected readonly disableSaveButton = computed(() => !this.username() || !this.password());

  private readonly signIn = action(async (credentials: Credentials) => {
    if (this.accountsService.accountCredentialsAlreadyExist(credentials.usernameOrEmail, credentials.password)) {
      this.showError('error_account_aready_exist');
    } else if (await this.loginAndLogoutBridgeService.standardLogin(credentials, true)) {
      await this.modalElement.dismiss();
    } else {
      const isTyped = credentials.password === this.password();
      this.isRefused.set(isTyped && this.loginAndLogoutBridgeService.hasRefused(credentials));
    }
  });

  constructor() {
    void this.offerBiometrics();
  }

  protected async addUser(): Promise<void> {
    const [username, password] = [this.username(), this.password()];
    if (username.length < MIN_LENGTH || password.length < MIN_LENGTH) this.showError('error.1');
    else await this.signIn({ usernameOrEmail: username.trim(), password });
  }

  protected async biometricLogin({ credential }: BiometricResult): Promise<void> {
    if (credential) await this.signIn(credential);
  }

  protected openResetPasswordModal(): void {
    void this.accountModalsService.openLostPasswordModal();
  }

  private async offerBiometrics(): Promise<void> {
    if (!(await this.biometricsService.isBiometricAvailable())) return;
    this.showLoginWithBiometric.set(await this.biometricsService.hasBiometricSaved());
  }

  private showError(key: string): void {
    void this.dialogService.showErrorMessage(this.translateService.instant(key));
  }
}
