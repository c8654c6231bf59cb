import { Component, inject, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { Credentials } from '@app/models/accounts/credentials';
import { BiometricError, BiometricsService } from '@app/services/sign-in/biometrics.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';

/** Signing in by face or fingerprint: the device keeps one account's credentials for it. */
@Component({
  selector: 'app-security',
  imports: [SharedComponentsModule],
  template: `
    <custom-header [titleText]="'security' | translate" />
    <ion-content>
      <div class="panel">
        <text-toggle
          [disabled]="change.isRunning()"
          [titleText]="'biometric_auth' | translate"
          [subtitleText]="'biometric_auth_text' | translate"
          [toggleStatus]="hasBiometricCredentials()"
          (toggleStatusChange)="change($event)"
        />
      </div>
    </ion-content>
  `,
  styles: `
    .panel {
      margin: var(--space-3) var(--space-4);
      padding: var(--space-3) var(--space-4);
    }
  `,
})
export class SecurityPage {
  private readonly biometricsService = inject(BiometricsService);
  private readonly dialogService = inject(DialogService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  protected readonly hasBiometricCredentials = signal(false);

  protected readonly change = action(async (isWanted: boolean) => {
    this.hasBiometricCredentials.set(isWanted);
    try {
      this.hasBiometricCredentials.set(await this.save(isWanted));
    } catch {
      this.toasterService.showErrorMessage();
      this.hasBiometricCredentials.set(!isWanted);
    }
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Security');
    void this.check();
  }

  private async check(): Promise<void> {
    if (!(await this.biometricsService.isBiometricAvailable())) return;
    const saved = await this.biometricsService.getSavedCredentials();
    // The member may have been faster.
    if (!this.change.isRunning()) this.hasBiometricCredentials.set(saved !== null && this.isOfSession(saved));
  }

  /** Whether credentials are saved afterwards. */
  private async save(isWanted: boolean): Promise<boolean> {
    if (!(await this.biometricsService.isBiometricAvailable())) {
      await this.dialogService.showErrorMessage(this.translateService.instant('biometric_not_available'));
      return false;
    }
    if (!isWanted) {
      await this.biometricsService.deleteCredentials();
      return false;
    }
    const saved = await this.biometricsService.getSavedCredentials();
    const question = this.translateService.instant('already_saved_credentials');
    if (saved && !this.isOfSession(saved) && !(await this.dialogService.showConfirmationMessage(question))) return false;
    if ((await this.biometricsService.verifyIdentity()) !== BiometricError.NO_ERROR) return false;
    const credentials = this.loggedSessionService.getMyCredentialsFromCache();
    if (!credentials) return false;
    await this.biometricsService.saveCredentials(credentials);
    return true;
  }

  private isOfSession({ usernameOrEmail, password }: Credentials): boolean {
    const own = this.loggedSessionService.getMyCredentialsFromCache();
    return own?.usernameOrEmail === usernameOrEmail && own.password === password;
  }
}
