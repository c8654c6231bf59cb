import { AppProfileName, ConversationPermission, OnlinePaymentSystem } from '@app/models/center/app-data';
import { LanguageId } from '@app/models/center/language';
import { CustomFieldType } from '@app/models/forms/custom-field';
import { boolean, enum as oneOf, finite, nullable, number, object, optional, pipe, string } from 'valibot';

const aNumber = pipe(number(), finite());

export const appDataRules = object({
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

export const storedAccountRules = object({
  avatar: string(),
  username: string(),
  centerName: string(),
  fullName: string(),
  idTesklinkUser: string(),
  idApplication: nullable(aNumber),
  idUser: nullable(aNumber),
  loggedWithSocialAccount: boolean(),
});

export const customFieldRules = object({
  idField: aNumber,
  required: boolean(),
  isCustomField: boolean(),
  maxDateToday: boolean(),
  multipleAnswers: boolean(),
  name: string(),
  placeholder: string(),
  type: oneOf(CustomFieldType),
  section: optional(aNumber),
});

export const languageRules = object({ id: oneOf(LanguageId), name: string(), imgUrl: string(), short: string() });
