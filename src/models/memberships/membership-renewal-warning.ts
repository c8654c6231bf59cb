export enum MembershipWarningType {
  /** The membership renews by itself. */
  RENEW = 0,
  /** Its commitment ends. */
  EXPIRATION = 1,
}

/** A membership that is about to renew or to reach the end of its commitment. */
export class MembershipRenewalWarning {
  constructor(
    readonly id: number,
    readonly timestampToAutoRenew: string,
    readonly name: string,
    readonly type: MembershipWarningType,
    readonly canBeCancelled: boolean,
  ) {}

  isExpirationWarning(): boolean {
    return this.type === MembershipWarningType.EXPIRATION;
  }

  isRenewWarning(): boolean {
    return this.type === MembershipWarningType.RENEW;
  }
}
