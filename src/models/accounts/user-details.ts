/*
 * Defines the record of the signed-in member and the shapes nested in it. `UserDetailsBuilder`
 * fills it from a server reply, while a record made without values stands for nobody, which its
 * `NO_ID` ids show.
 */
import { LanguageId } from '../center/language';
import { DataRecord } from '../common/data-record';
import type { CustomField } from '../forms/custom-field';
import { NO_ID } from './my-ids';

/**
 * The builder stores the server's number unconverted, so these values must stay equal to the ones
 * that the server sends.
 */
export enum MeasurementSystem {
  KG = 0,
  LBS = 1,
}

export interface UserTerms {
  /** The service's own terms as HTML. */
  corvixTermsText: string;
  requiresCorvix: boolean;
  /**
   * The centre's terms are documents known by id, whereas the service's own come as text.
   */
  centerIdDocuments: number[];
  requiresCenter: boolean;
}

export interface CommunicationPreferences {
  receiveEmails: boolean;
  receiveConversationEmails: boolean;
  receiveEventEmails: boolean;
  receiveMarketingPromotions: boolean;
  receiveNewsletters: boolean;
}

/**
 * The three restrictions are separate flags, so a penalty can carry several at once or just an
 * extra fee.
 */
export interface ActivePenalty {
  accessRestricted: boolean;
  bookingMeanwhileRestricted: boolean;
  bookingRestricted: boolean;
  startTimestamp: string;
  /** Empty for a penalty without an end. */
  endTimestamp: string;
  extraFee: number;
}

export interface PrivacySettings {
  showName: boolean;
  allowNameToBeSearched: boolean;
  allowMessages: boolean;
  allowDasGateAccess: boolean;
}

export interface ActiveMembership {
  id: number;
  name: string;
}

/** The signed-in member. A fresh record is nobody: every field at its default. */
export class UserDetails extends DataRecord {
  /**
   * Not 0, since `NO_ID` is what marks a request as one not to send.
   */
  idUser = NO_ID;
  idApplication = NO_ID;
  idLanguage = LanguageId.ENGLISH;
  username = '';
  fullName = '';
  age = 0;
  birthday = '';
  email = '';
  mobile = '';
  /**
   * The avatar still pending, if the member has one, otherwise the current one.
   */
  avatar = '';
  picture = '';
  membershipNumber = '';
  hasDefaultPassword = false;
  hasConfirmedEmail = false;
  hasDasgateAccount = false;
  hasPastPendingPayments = false;
  calendarSubscription = '';
  credit = 0;
  furthestVisibleTimestamp = '';
  /**
   * Initialisers run anew for each record, so two records never share these nested default objects
   * or lists.
   */
  terms: UserTerms = { corvixTermsText: '', requiresCorvix: false, centerIdDocuments: [], requiresCenter: false };
  communicationPreferences: CommunicationPreferences = {
    receiveEmails: false,
    receiveConversationEmails: false,
    receiveEventEmails: false,
    receiveMarketingPromotions: false,
    receiveNewsletters: false,
  };
  isTesklinkUser = false;
  activePenalties: ActivePenalty[] = [];
  requiredFields: CustomField[] = [];
  privacySettings: PrivacySettings = {
    showName: false,
    allowNameToBeSearched: false,
    allowMessages: false,
    allowDasGateAccess: false,
  };
  activeMemberships: ActiveMembership[] = [];
  /**
   * Kept as the server's text, like the other dates here; whoever compares them must parse them
   * first.
   */
  registrationDate = '';
  displayReview = false;
  measurementSystem = MeasurementSystem.KG;
}
