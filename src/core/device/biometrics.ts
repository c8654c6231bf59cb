export enum BiometryKind {
  NONE = 0,
  FINGERPRINT = 1,
  FACE = 2,
  IRIS = 3,
  MULTIPLE = 4,
}

export interface BiometryState {
  isAvailable: boolean;
  kind: BiometryKind;
}

export const BIOMETRIC_CANCEL_CODE = '16';

export class IdentityCheckFailure extends Error {
  constructor(
    message: string,
    readonly code: string,
  ) {
    super(message);
  }
}

/** Checks the member's identity by fingerprint, face or iris. */
export abstract class Biometrics {
  abstract getState(): Promise<BiometryState>;
  /** Rejects with an `IdentityCheckFailure`; its code is `BIOMETRIC_CANCEL_CODE` when the member cancelled. */
  abstract verifyIdentity(): Promise<void>;
}
