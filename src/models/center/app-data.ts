export enum AppModule {
  ACTIVITIES = 4,
  RESOURCE_BOOKINGS = 11,
  NEWS = 14,
  POS = 16,
  WODS = 21,
  TICKETS = 24,
  COURSES = 25,
}

export enum AppProfileName {
  TESKFIT = 'Teskfit',
  TESKPLAY = 'Teskplay',
}

export enum ConversationPermission {
  NOT_ALLOWED = 0,
  ONLY_WITH_ADMINS_OR_EMPLOYEES = 1,
  ALLOWED = 2,
}

export enum OnlinePaymentSystem {
  NONE = 0,
  PAYPAL = 1,
  PAYMENT_GATEWAY = 2,
  TESKCASH = 3,
  REMITTANCES = 4,
}

export interface Currency {
  format: string;
  symbol: string;
  short: string;
}

export interface CenterModule {
  id: number;
  name: string;
}

export interface CenterAddress {
  town: string;
  postalCode: string;
  street: string;
  country: string;
}

export interface AnalyticsConfig {
  apiKey: string;
  authDomain: string;
  projectId: string;
  storageBucket: string;
  messagingSenderId: string;
  appId: string;
  measurementId: string;
}

/** The amount joined to its currency symbol, with no blank: after it for the format "QS", before it otherwise. */
export function joinCurrency(amount: number | string, currency: Pick<Currency, 'format' | 'symbol'>): string {
  return currency.format === 'QS' ? `${amount}${currency.symbol}` : `${currency.symbol}${amount}`;
}

/** The configuration of the current centre. */
export class AppData {
  constructor(
    readonly idApplication: number,
    readonly name: string,
    readonly logo: string,
    readonly phone: string,
    readonly showUserQr: boolean,
    readonly currency: Currency,
    readonly modules: CenterModule[],
    readonly hasAnyActiveDiscounts: boolean,
    readonly hasPurchasableMemberships: boolean,
    readonly hasDasGateConfiguration: boolean,
    readonly dasGateTermsId: number | null,
    readonly createConversations: ConversationPermission,
    readonly onlinePaymentsEnabled: boolean,
    readonly onlinePaymentsSystemEnable: boolean,
    readonly allowFrontSignUp: boolean,
    readonly allowShowAttendance: boolean,
    readonly allowUsersToPayUnpaidOrPendingPayments: boolean,
    /** Device time minus centre time, in whole hours. */
    readonly msDiffBetweenLocalAndCenterTime: number,
    readonly availableLoginWithIdCard: boolean,
    readonly onlinePaymentSystem: OnlinePaymentSystem,
    readonly onlineBookingsEnabled: boolean,
    readonly profileName: AppProfileName,
    readonly showUsersInside: boolean,
    readonly address: CenterAddress,
    readonly requireSocialAccount: boolean,
    readonly hasCreditEnabled: boolean,
    readonly customSignUpUrl: string,
    readonly firebaseConfig: AnalyticsConfig | null,
    readonly sendAutoRenewEmail: boolean,
    readonly sendExpirationEmail: boolean,
    readonly showActivitiesOnSingleCategory: boolean,
    readonly defaultFurtherVisibleTimestamp: string | null,
  ) {}

  hasModule(module: AppModule): boolean {
    return this.modules.some(({ id }) => id === module);
  }

  /** The caller rounds the amount. */
  showCurrency(amount: number | string): string {
    return joinCurrency(amount, this.currency);
  }

  hasActiveDiscounts(): boolean {
    return this.hasAnyActiveDiscounts;
  }

  canCreateConversations(): boolean {
    return this.createConversations !== ConversationPermission.NOT_ALLOWED;
  }

  canSignUp(): boolean {
    return this.allowFrontSignUp;
  }

  canLoginWithIdCard(): boolean {
    return this.availableLoginWithIdCard;
  }

  hasOnlinePaymentsEnabled(): boolean {
    return this.onlinePaymentsEnabled && this.onlinePaymentsSystemEnable;
  }
}
