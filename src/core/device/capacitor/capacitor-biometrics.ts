import type { BiometryError, BiometryErrorType, BiometryType } from '@aparajita/capacitor-biometric-auth';
import { BIOMETRIC_CANCEL_CODE, Biometrics, BiometryKind, IdentityCheckFailure, type BiometryState } from '../biometrics';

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
  async getState(): Promise<BiometryState> {
    const { BiometricAuth } = await import('@aparajita/capacitor-biometric-auth');
    const { isAvailable, biometryType, biometryTypes } = await BiometricAuth.checkBiometry();
    return { isAvailable, kind: biometryTypes.length > 1 ? BiometryKind.MULTIPLE : KINDS[biometryType] };
  }

  async verifyIdentity(): Promise<void> {
    const { BiometricAuth } = await import('@aparajita/capacitor-biometric-auth');
    try {
      await BiometricAuth.authenticate();
    } catch (failure) {
      const { code, message } = failure as BiometryError;
      throw new IdentityCheckFailure(message, CANCEL_CODES.includes(code) ? BIOMETRIC_CANCEL_CODE : code);
    }
  }
}
