import { DataRecord } from '../common/data-record';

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
export class AppData extends DataRecord {
  readonly idApplication: number = 0;
  readonly name: string = '';
  readonly logo: string = '';
  readonly phone: string = '';
  readonly showUserQr: boolean = false;
  readonly currency: Currency = { format: '', symbol: '', short: '' };
  readonly modules: CenterModule[] = [];
  readonly hasAnyActiveDiscounts: boolean = false;
  readonly hasPurchasableMemberships: boolean = false;
  readonly hasDasGateConfiguration: boolean = false;
  readonly dasGateTermsId: number | null = null;
  readonly createConversations: ConversationPermission = ConversationPermission.NOT_ALLOWED;
  readonly onlinePaymentsEnabled: boolean = false;
  readonly onlinePaymentsSystemEnable: boolean = false;
  readonly allowFrontSignUp: boolean = false;
  readonly allowShowAttendance: boolean = false;
  readonly allowUsersToPayUnpaidOrPendingPayments: boolean = false;
  /** Device time minus centre time, to the quarter of an hour. */
  readonly msDiffBetweenLocalAndCenterTime: number = 0;
  readonly availableLoginWithIdCard: boolean = false;
  readonly onlinePaymentSystem: OnlinePaymentSystem = OnlinePaymentSystem.NONE;
  readonly onlineBookingsEnabled: boolean = false;
  readonly profileName: AppProfileName = AppProfileName.TESKPLAY;
  readonly showUsersInside: boolean = false;
  readonly address: CenterAddress = { town: '', postalCode: '', street: '', country: '' };
  readonly requireSocialAccount: boolean = false;
  readonly hasCreditEnabled: boolean = false;
  readonly customSignUpUrl: string = '';
  readonly firebaseConfig: AnalyticsConfig | null = null;
  readonly sendAutoRenewEmail: boolean = false;
  readonly sendExpirationEmail: boolean = false;
  readonly showActivitiesOnSingleCategory: boolean = false;
  readonly defaultFurtherVisibleTimestamp: string | null = null;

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
