import { inject, Injector, Service } from '@angular/core';
import { BIOMETRIC_CANCEL_CODE, Biometrics, type BiometryKind, IdentityCheckFailure } from '@app/core/device/biometrics';
import { SecureStorage } from '@app/core/device/secure-storage';
import { errorAgent } from '@app/core/monitoring/error-agent';
import { isSame, isSameName } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { environment } from '@app/environments/environment';
import type { Credentials } from '@app/models/accounts/credentials';
import { ModalController } from '@app/core/overlays/modal-controller';

export enum BiometricError {
  NO_ERROR = 0,
  NOT_AVAILABLE = 1,
  NOT_SAVED = 2,
  IDENTITY_CANCELLED = 3,
  IDENTITY_ERROR = 4,
}

/** Each build has its own entry. */
const SAVED_ENTRY = `biometrics:${environment.name}`;

/** Biometric sign-in. One user name and password are saved for it in the device's key store. */
@Service()
export class BiometricsService {
  private readonly biometrics = inject(Biometrics);
  private readonly injector = inject(Injector);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly secureStorage = inject(SecureStorage);

  async isBiometricAvailable(): Promise<boolean> {
    return (await this.getKind()) !== null;
  }

  /** Null when biometrics are missing or not allowed. */
  async getKind(): Promise<BiometryKind | null> {
    try {
      const { isAvailable, kind } = await this.biometrics.getState();
      return isAvailable ? kind : null;
    } catch {
      return null;
    }
  }

  async hasBiometricSaved(): Promise<boolean> {
    return (await this.getSavedCredentials()) !== null;
  }

  async getSavedCredentials(): Promise<Credentials | null> {
    try {
      const entry: unknown = JSON.parse((await this.secureStorage.get(SAVED_ENTRY)) ?? 'null');
      if (typeof entry !== 'object' || entry === null || !('username' in entry && 'password' in entry)) return null;
      return { usernameOrEmail: String(entry.username), password: String(entry.password) };
    } catch {
      return null;
    }
  }

  async saveCredentials({ usernameOrEmail, password }: Credentials): Promise<void> {
    await this.secureStorage.set(SAVED_ENTRY, JSON.stringify({ username: usernameOrEmail, password }));
  }

  async deleteCredentials(): Promise<void> {
    await this.secureStorage.remove(SAVED_ENTRY);
  }

  /** What is saved of the session's account follows its new name or password. */
  async followChange(former: Credentials | undefined): Promise<void> {
    const [saved, own] = [await this.getSavedCredentials(), this.loggedSessionService.getMyCredentialsFromCache()];
    // Where that fails, the next sign-in offers to save them again.
    if (former && own && saved && isSame(saved, former)) await this.saveCredentials(own).catch(() => undefined);
  }

  /** Deletes what is saved of the session's account, by whichever of its names. */
  async forgetAccount(): Promise<void> {
    const [saved, own] = [await this.getSavedCredentials(), this.loggedSessionService.getMyCredentialsFromCache()];
    if (!own || saved?.password !== own.password) return;
    const { email } = this.loggedSessionService.getMyDetails(true);
    const names = [own.usernameOrEmail, this.loggedSessionService.getMyParentAccountUsername(), email];
    if (names.some((name) => isSameName(name, saved.usernameOrEmail))) await this.deleteCredentials();
  }

  async verifyIdentity(): Promise<BiometricError> {
    if (!(await this.isBiometricAvailable())) return BiometricError.NOT_AVAILABLE;
    try {
      await this.biometrics.verifyIdentity();
      return BiometricError.NO_ERROR;
    } catch (failure) {
      if (failure instanceof IdentityCheckFailure && failure.code === BIOMETRIC_CANCEL_CODE) {
        return BiometricError.IDENTITY_CANCELLED;
      }
      errorAgent.track(`biometric error ${String(failure)}`);
      return BiometricError.IDENTITY_ERROR;
    }
  }

  /** Offers to save the credentials after a login, unless some are saved already or the password must still be changed. */
  async openBiometricModal(): Promise<void> {
    if (this.loggedSessionService.getMyDetails().hasDefaultPassword || !(await this.isBiometricAvailable())) return;
    const [saved, own] = [await this.getSavedCredentials(), this.loggedSessionService.getMyCredentialsFromCache()];
    // The same member has signed in with a password that was changed elsewhere.
    const isOutdated = saved && own && isSameName(saved.usernameOrEmail, own.usernameOrEmail) && saved.password !== own.password;
    if (saved && !isOutdated) return;
    const { BiometricOfferModal } = await import('@app/pages/accounts/biometrics/biometric-offer.modal');
    const modal = await this.injector
      .get(ModalController)
      .create({ component: BiometricOfferModal, titleKey: 'add_biometric_auth' });
    await modal.present();
    await modal.onDidDismiss();
  }
}
