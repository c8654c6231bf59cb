import { Component, computed, inject, input, output, signal } from '@angular/core';
import { BiometryKind } from '@app/core/device/biometrics';
import type { Credentials } from '@app/models/accounts/credentials';
import { BiometricError, BiometricsService } from '@app/services/sign-in/biometrics.service';
import { TranslatePipe } from '@ngx-translate/core';

export type BiometricButtonBackground = 'light_gray' | 'secondary';

export interface BiometricResult {
  biometricError: BiometricError;
  credential: Credentials | null;
}

const BACKGROUND_CLASSES: Record<BiometricButtonBackground, string> = {
  light_gray: 'light-gray__background',
  secondary: 'secondary__background',
};

const TEXT_KEYS: Partial<Record<BiometryKind, string>> = {
  [BiometryKind.FINGERPRINT]: 'biometric_login.0',
  [BiometryKind.IRIS]: 'biometric_login.1',
  [BiometryKind.FACE]: 'biometric_login.2',
  [BiometryKind.MULTIPLE]: 'biometric_login.3',
};

/** Gives the saved credentials once the device has checked the member's identity. */
@Component({
  selector: 'biometric-button',
  imports: [TranslatePipe],
  templateUrl: './biometric-button.component.html',
  styleUrl: './biometric-button.component.css',
})
export class BiometricButtonComponent {
  private readonly biometricsService = inject(BiometricsService);

  /** A tap only emits `customClick`: the host checks the identity itself. */
  readonly customBiometricClick = input(false);
  readonly backgroundColor = input<BiometricButtonBackground>('light_gray');

  readonly biometricResult = output<BiometricResult>();
  readonly customClick = output();

  private readonly kind = signal<BiometryKind | null>(null);

  protected readonly backgroundClass = computed(() => BACKGROUND_CLASSES[this.backgroundColor()]);
  protected readonly textKey = computed(() => TEXT_KEYS[this.kind() ?? BiometryKind.NONE]);
  protected readonly hasFingerprint = computed(() => this.includes(BiometryKind.FINGERPRINT));
  protected readonly hasFace = computed(() => this.includes(BiometryKind.FACE));
  protected readonly hasIris = computed(() => this.includes(BiometryKind.IRIS));

  constructor() {
    void this.biometricsService.getKind().then((kind) => this.kind.set(kind));
  }

  protected async checkBiometric(): Promise<void> {
    if (this.customBiometricClick()) this.customClick.emit();
    else this.biometricResult.emit(await this.readCredentials());
  }

  private async readCredentials(): Promise<BiometricResult> {
    const credential = await this.biometricsService.getSavedCredentials();
    if (!credential) return { biometricError: BiometricError.NOT_SAVED, credential };
    const biometricError = await this.biometricsService.verifyIdentity();
    return { biometricError, credential: biometricError === BiometricError.NO_ERROR ? credential : null };
  }

  private includes(kind: BiometryKind): boolean {
    return [kind, BiometryKind.MULTIPLE].includes(this.kind() ?? BiometryKind.NONE);
  }
}
