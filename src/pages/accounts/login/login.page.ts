import { Component, computed, inject, Injector, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { Network } from '@app/core/device/network';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { LanguageService } from '@app/core/language/language.service';
import { whenIdle } from '@app/core/loading/when-idle';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { optionalPageState } from '@app/core/navigation/page-state';
import { ApplicationService } from '@app/core/session/application.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { customization } from '@app/customization';
import type { Credentials } from '@app/models/accounts/credentials';
import { PasswordIconPipe } from '@app/shared/pipes/texts/password-icon.pipe';
import { PasswordInputTypePipe } from '@app/shared/pipes/texts/password-input-type.pipe';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { BiometricButtonComponent, type BiometricResult } from '../biometrics/biometric-button.component';

const loadBridge = () => import('@app/services/sign-in/login-and-logout-bridge.service');

/** The first one reports a lost connection; with the others the dashboard opens at once. */
const NEXT_STEPS = [
  () => import('@ionic/angular/toast-controller'),
  loadBridge,
  () => import('@ionic/angular/loading-controller'),
  () => import('@ionic/angular/alert-controller'),
  () => import('@app/pages/home/dashboard/dashboard.page'),
];

/** One after another while the browser is idle: typing must not stutter. */
async function prefetchNextSteps(): Promise<void> {
  for (const load of NEXT_STEPS) {
    await load().catch(() => undefined);
    await whenIdle();
  }
}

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
  private readonly network = inject(Network);
  private readonly toasterService = inject(ToasterService);
  private readonly utilitiesService = inject(UtilitiesService);

  private readonly isPersonalizedApp = this.utilitiesService.isPersonalizedApp();
  /** A generic edition belongs to no centre. */
  private readonly center = computed(() => (this.isPersonalizedApp ? ApplicationService.center() : null));

  protected readonly appName = this.utilitiesService.getAppName();
  /** Why the member is here without having logged out. */
  protected readonly state = optionalPageState('reason');

  /** Null until the member has been in the field. */
  protected readonly username = signal<string | null>(null);
  protected readonly password = signal<string | null>(null);
  protected readonly showPassword = signal(false);
  protected readonly disableLoginButton = signal(false);
  protected readonly showLoginWithBiometric = signal(false);
  protected readonly canLoginWithIdCard = computed(() => this.center()?.canLoginWithIdCard() ?? false);
  protected readonly isAllowedToSignUp = computed(() => !this.isPersonalizedApp || this.center()?.canSignUp());
  protected readonly isUsernameMissing = computed(() => this.username()?.trim() === '');
  protected readonly isPasswordMissing = computed(() => this.password() === '');
  private readonly refused = signal<Credentials | null>(null);
  /** Until one of them is changed. */
  protected readonly isRefused = computed(() => {
    const refused = this.refused();
    return refused !== null && refused.usernameOrEmail === this.username()?.trim() && refused.password === this.password();
  });
  /** Told on the page itself: without a connection the code of a toast may be out of reach. */
  protected readonly isOffline = signal(false);

  /** Reads the fields themselves: a password manager may fill them without an event. */
  protected readonly login = action(async (username: string, password: string) => {
    this.username.set(username);
    this.password.set(password);
    if (this.isUsernameMissing() || this.isPasswordMissing()) this.toasterService.showErrorMessage('error_status.400');
    else await this.signIn({ usernameOrEmail: username.trim(), password });
  }, this.disableLoginButton);

  protected readonly loginWithBiometric = action(async ({ credential }: BiometricResult) => {
    if (credential) await this.signIn(credential);
  }, this.disableLoginButton);

  constructor() {
    GoogleAnalyticsService.trackRoute('Login');
    if (!UtilitiesService.isWebPlatform()) void this.useDevice();
  }

  /** The texts and the centre are loaded without an overlay, while the member types. */
  ionViewDidEnter(): void {
    void this.languageService.loadDeviceLanguage(true);
    if (this.isPersonalizedApp) this.applicationService.standardGetApplication(customization.filterApp, true).subscribe();
    void prefetchNextSteps();
  }

  ionViewWillLeave(): void {
    this.username.set(null);
    this.password.set(null);
    this.showPassword.set(false);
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
    try {
      const { LoginAndLogoutBridgeService } = await loadBridge();
      const bridge = this.injector.get(LoginAndLogoutBridgeService);
      await bridge.standardLogin(credentials);
      this.refused.set(bridge.hasRefused(credentials) ? credentials : null);
    } finally {
      this.isOffline.set(!(await this.network.isConnected()));
    }
  }

  /** Migrates the accounts of the previous app, and offers to sign in with a finger or a face. */
  private async useDevice(): Promise<void> {
    const { OldAppAccountsService } = await import('@app/services/sign-in/old-app-accounts.service');
    void this.injector.get(OldAppAccountsService).migrate();
    const { BiometricsService } = await import('@app/services/sign-in/biometrics.service');
    const biometricsService = this.injector.get(BiometricsService);
    const isAvailable = await biometricsService.isBiometricAvailable();
    this.showLoginWithBiometric.set(isAvailable && (await biometricsService.hasBiometricSaved()));
  }
}
