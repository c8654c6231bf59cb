import { Component, computed, inject, Injector, signal } from '@angular/core';
import { nativeShell } from '@app/core/device/native-shell';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { LanguageService } from '@app/core/language/language.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { ApplicationService } from '@app/core/session/application.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { customization } from '@app/customization';
import type { Credentials } from '@app/models/accounts/credentials';
import type { AppData } from '@app/models/center/app-data';
import { PasswordIconPipe } from '@app/shared/pipes/texts/password-icon.pipe';
import { PasswordInputTypePipe } from '@app/shared/pipes/texts/password-input-type.pipe';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { BiometricButtonComponent, type BiometricResult } from '../biometrics/biometric-button.component';

const loadBridge = () => import('@app/services/sign-in/login-and-logout-bridge.service');

/** Fetched while the member types: the dashboard is then at hand, and a lost connection can still be told. */
const fetchWhatComesNext = () =>
  Promise.allSettled([
    import('@ionic/angular/toast-controller'),
    import('@ionic/angular/loading-controller'),
    import('@ionic/angular/alert-controller'),
    import('@app/pages/home/dashboard/dashboard.page'),
  ]);

@Component({
  selector: 'app-login',
  imports: [BiometricButtonComponent, IonContent, PasswordIconPipe, PasswordInputTypePipe, TranslatePipe],
  templateUrl: './login.page.html',
  styleUrl: './login.page.css',
})
export class LoginPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly injector = inject(Injector);
  private readonly languageService = inject(LanguageService);
  private readonly toasterService = inject(ToasterService);

  private readonly isPersonalizedApp = inject(UtilitiesService).isPersonalizedApp();
  private readonly center = signal<AppData | null>(null);

  protected readonly appName = nativeShell.appName;

  /** Null until the member has been in the field. */
  protected readonly username = signal<string | null>(null);
  protected readonly password = signal<string | null>(null);
  protected readonly showPassword = signal(false);
  protected readonly disableLoginButton = signal(false);
  protected readonly showLoginWithBiometric = signal(false);
  protected readonly canLoginWithIdCard = computed(() => this.center()?.canLoginWithIdCard() ?? false);
  protected readonly isAllowedToSignUp = computed(() => !this.isPersonalizedApp || this.center()?.canSignUp());
  protected readonly formHasAnError = computed(() => this.username() === '' || this.password() === '');

  constructor() {
    GoogleAnalyticsService.trackRoute('Login');
    if (!UtilitiesService.isWebPlatform()) void this.useDevice();
  }

  async ionViewDidEnter(): Promise<void> {
    // Texts, centre and what entering needs come while the member types: their loading covers nothing.
    void loadBridge();
    void this.languageService.loadDeviceLanguage(true);
    void fetchWhatComesNext();
    if (!this.isPersonalizedApp) return;
    const center = await firstValueFrom(this.applicationService.standardGetApplication(customization.filterApp, true));
    if (center) this.center.set(center);
  }

  ionViewWillLeave(): void {
    this.username.set(null);
    this.password.set(null);
    this.showPassword.set(false);
  }

  /** Takes what stands in the fields: a password manager may fill them without telling. */
  protected async login(username: string, password: string): Promise<void> {
    if (this.disableLoginButton()) return;
    this.username.set(username);
    this.password.set(password);
    if (username.trim() && password) await this.signIn({ usernameOrEmail: username.trim(), password });
    else this.toasterService.showErrorMessage('error_status.400');
  }

  protected async loginWithBiometric({ credential }: BiometricResult): Promise<void> {
    if (credential && !this.disableLoginButton()) await this.signIn(credential);
  }

  protected async signUp(): Promise<void> {
    const { ModalService } = await import('@app/shared/modals/modal.service');
    const address = this.center()?.customSignUpUrl ?? '';
    await this.injector.get(ModalService).openSignupModal(false, this.canLoginWithIdCard(), address);
  }

  protected async openResetPasswordModal(): Promise<void> {
    const { AccountModalsService } = await import('../modals/account-modals.service');
    await this.injector.get(AccountModalsService).openLostPasswordModal();
  }

  private async signIn(credentials: Credentials): Promise<void> {
    this.disableLoginButton.set(true);
    try {
      const { LoginAndLogoutBridgeService } = await loadBridge();
      await this.injector.get(LoginAndLogoutBridgeService).standardLogin(credentials);
    } finally {
      this.disableLoginButton.set(false);
    }
  }

  /** Brings over the accounts of the app that was here before, and offers the finger or the face. */
  private async useDevice(): Promise<void> {
    const { OldAppAccountsService } = await import('@app/services/sign-in/old-app-accounts.service');
    void this.injector.get(OldAppAccountsService).migrate();
    const { BiometricsService } = await import('@app/services/sign-in/biometrics.service');
    const biometricsService = this.injector.get(BiometricsService);
    const isAvailable = await biometricsService.isBiometricAvailable();
    this.showLoginWithBiometric.set(isAvailable && (await biometricsService.hasBiometricSaved()));
  }
}
