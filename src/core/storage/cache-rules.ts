import { AppProfileName, ConversationPermission, OnlinePaymentSystem } from '@app/models/center/app-data';
import { LanguageId } from '@app/models/center/language';
import { CustomFieldType } from '@app/models/forms/custom-field';
import { array, boolean, enum as oneOf, fallback, finite, looseObject, nullable, number, optional, pipe, string } from 'valibot';

const aNumber = pipe(number(), finite());

export const appDataRules = looseObject({
  idApplication: aNumber,
  name: string(),
  logo: string(),
  phone: string(),
  showUserQr: boolean(),
  hasAnyActiveDiscounts: boolean(),
  hasPurchasableMemberships: boolean(),
  hasDasGateConfiguration: boolean(),
  dasGateTermsId: nullable(aNumber),
  createConversations: oneOf(ConversationPermission),
  onlinePaymentsEnabled: boolean(),
  onlinePaymentsSystemEnable: boolean(),
  allowFrontSignUp: boolean(),
  allowShowAttendance: boolean(),
  allowUsersToPayUnpaidOrPendingPayments: boolean(),
  msDiffBetweenLocalAndCenterTime: aNumber,
  availableLoginWithIdCard: boolean(),
  onlinePaymentSystem: oneOf(OnlinePaymentSystem),
  onlineBookingsEnabled: boolean(),
  profileName: oneOf(AppProfileName),
  showUsersInside: boolean(),
  requireSocialAccount: boolean(),
  hasCreditEnabled: boolean(),
  customSignUpUrl: string(),
  sendAutoRenewEmail: boolean(),
  sendExpirationEmail: boolean(),
  showActivitiesOnSingleCategory: boolean(),
});

const anyText = fallback(string(), '');

/** Only the fields that the sign-in needs must be valid. */
export const storedAccountRules = looseObject({
  username: string(),
  idApplication: optional(nullable(aNumber), null),
  idUser: optional(nullable(aNumber), null),
  credentials: fallback(looseObject({ usernameOrEmail: anyText, password: anyText }), { usernameOrEmail: '', password: '' }),
  avatar: anyText,
  centerName: anyText,
  fullName: anyText,
  idTesklinkUser: anyText,
  loggedWithSocialAccount: optional(boolean(), false),
  socialLinkedAccountsByCenter: fallback(array(looseObject({ linkedAccounts: array(looseObject({})) })), []),
});

export const customFieldRules = looseObject({
  idField: aNumber,
  required: boolean(),
  isCustomField: boolean(),
  maxDateToday: optional(boolean()),
  multipleAnswers: optional(boolean()),
  name: string(),
  placeholder: optional(string()),
  type: oneOf(CustomFieldType),
  section: optional(aNumber),
});

export const languageRules = looseObject({ id: oneOf(LanguageId), name: string(), imgUrl: string(), short: string() });
