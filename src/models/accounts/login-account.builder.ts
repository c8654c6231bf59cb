import type { CenterAddress } from '../center/app-data';
import { readFlag, readList, readText } from '../common/read';
import type { Reply } from '../common/reply';
import type { CustomField } from '../forms/custom-field';
import { CustomFormBuilder } from '../forms/custom-form.builder';
import { LoginAccount, type SocialCenterAccounts } from './login-account';

export class LoginAccountBuilder {
  buildAccountDataForLogin(
    user: Reply,
    isTesklinkUser: boolean,
    jwtToken: string,
    recoveryToken: string,
    requiredFields: CustomField[] = [],
    userCanBeRemoved = false,
    isBlockedFromApp = false,
  ): LoginAccount {
    return new LoginAccount(
      Number(user['id_user']),
      Number(user['id_application']),
      readText(user['username']),
      '',
      '',
      '',
      requiredFields,
      isTesklinkUser,
      userCanBeRemoved,
      jwtToken,
      recoveryToken,
      isBlockedFromApp,
    );
  }

  buildSocialAccountDataForLogin(
    centerName: string,
    centerAddress: CenterAddress,
    idCenter: number,
    users: unknown,
  ): SocialCenterAccounts {
    const linkedAccounts = readList(users).map(
      (user) =>
        new LoginAccount(
          Number(user['id_user']),
          Number(idCenter),
          readText(user['username']),
          readText(user['full_name']),
          readText(user['avatar']),
          readText(user['membership_number']),
          new CustomFormBuilder().createRequiredFields(user['required_fields']),
          true,
          false,
          readText(user['token']),
          readText(user['recovery_token']),
          readFlag(user['is_blocked_from_app']),
        ),
    );
    return { linkedAccounts, idCenter, centerName, centerAddress };
  }
}
