/*
 * Turns the server's replies about a sign-in into the `LoginAccount` records with which a login
 * continues. One method takes a single user and gets the tokens and flags from its caller. The
 * other takes the list of one centre's users, reads the tokens from each row, and returns the
 * accounts together with that centre's id, name and address.
 */
import type { CenterAddress } from '../center/app-data';
import { readFlag, readList, readText } from '../common/read';
import type { Reply } from '../common/reply';
import type { CustomField } from '../forms/custom-field';
import { CustomFormBuilder } from '../forms/custom-form.builder';
import { LoginAccount, type SocialCenterAccounts } from './login-account';

export class LoginAccountBuilder {
  /**
   * The reply gives only the ids and the username; the rest is the caller's to supply, and without
   * the last argument the account counts as not blocked.
   */
  buildAccountDataForLogin(
    user: Reply,
    isTesklinkUser: boolean,
    jwtToken: string,
    recoveryToken: string,
    requiredFields: CustomField[] = [],
    userCanBeRemoved = false,
    isBlockedFromApp = false,
  ): LoginAccount {
    return LoginAccount.of({
      idUser: Number(user['id_user']),
      idApplication: Number(user['id_application']),
      username: readText(user['username']),
      requiredFields,
      isTesklinkUser,
      userCanBeRemoved,
      jwtToken,
      recoveryToken,
      isBlockedFromApp,
    });
  }

  buildSocialAccountDataForLogin(
    centerName: string,
    centerAddress: CenterAddress,
    idCenter: number,
    users: unknown,
  ): SocialCenterAccounts {
    // The application id comes from `idCenter`, not from the row, so the accounts of one call
    // share it.
    const linkedAccounts = readList(users).map((user) =>
      LoginAccount.of({
        idUser: Number(user['id_user']),
        idApplication: Number(idCenter),
        username: readText(user['username']),
        fullName: readText(user['full_name']),
        avatar: readText(user['avatar']),
        membershipNumber: readText(user['membership_number']),
        requiredFields: new CustomFormBuilder().createRequiredFields(user['required_fields']),
        isTesklinkUser: true,
        jwtToken: readText(user['token']),
        recoveryToken: readText(user['recovery_token']),
        isBlockedFromApp: readFlag(user['is_blocked_from_app']),
      }),
    );
    return { linkedAccounts, idCenter, centerName, centerAddress };
  }
}
