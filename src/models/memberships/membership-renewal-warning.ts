import { DataRecord } from '../common/data-record';

export enum MembershipWarningType {
  /** The membership renews by itself. */
  RENEW = 0,
  /** Its commitment ends. */
  EXPIRATION = 1,
}

/** A membership that is about to renew or to reach the end of its commitment. */
export class MembershipRenewalWarning extends DataRecord {
  readonly id: number = 0;
  readonly timestampToAutoRenew: string = '';
  readonly name: string = '';
  readonly type: MembershipWarningType = MembershipWarningType.RENEW;
  readonly canBeCancelled: boolean = false;

  isExpirationWarning(): boolean {
    return this.type === MembershipWarningType.EXPIRATION;
  }

  isRenewWarning(): boolean {
    return this.type === MembershipWarningType.RENEW;
  }
}
