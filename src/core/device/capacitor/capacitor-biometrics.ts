import { inject } from '@angular/core';
import type { BiometryError, BiometryErrorType, BiometryType } from '@aparajita/capacitor-biometric-auth';
import { Platforms } from '@app/models/common/enumerations';
import { TranslateService } from '@ngx-translate/core';
import { BIOMETRIC_CANCEL_CODE, Biometrics, BiometryKind, IdentityCheckFailure, type BiometryState } from '../biometrics';
import { DevicePlatform } from '../device-platform';

/** By the plugin's `BiometryType`: none, two of iOS, three of Android. */
const KINDS: Record<BiometryType, BiometryKind> = {
  0: BiometryKind.NONE,
  1: BiometryKind.FINGERPRINT,
  2: BiometryKind.FACE,
  3: BiometryKind.FINGERPRINT,
  4: BiometryKind.FACE,
  5: BiometryKind.IRIS,
};

const CANCEL_CODES = ['userCancel', 'appCancel', 'systemCancel'] as BiometryErrorType[];

export class CapacitorBiometrics extends Biometrics {
  private readonly translateService = inject(TranslateService);

  async getState(): Promise<BiometryState> {
    const { BiometricAuth } = await import('@aparajita/capacitor-biometric-auth');
    const { isAvailable, biometryType, biometryTypes } = await BiometricAuth.checkBiometry();
    return { isAvailable, kind: biometryTypes.length > 1 ? BiometryKind.MULTIPLE : KINDS[biometryType] };
  }

  async verifyIdentity(): Promise<void> {
    const { BiometricAuth } = await import('@aparajita/capacitor-biometric-auth');
    const question = this.translateService.instant('biometric_auth');
    try {
      await BiometricAuth.authenticate({
        // Android would show it a second time, below the title.
        ...(DevicePlatform.name === Platforms.IOS ? { reason: question } : { androidTitle: question }),
        cancelTitle: this.translateService.instant('cancel'),
      });
    } catch (failure) {
      const { code, message } = failure as BiometryError;
      throw new IdentityCheckFailure(message, CANCEL_CODES.includes(code) ? BIOMETRIC_CANCEL_CODE : code);
    }
  }
}
