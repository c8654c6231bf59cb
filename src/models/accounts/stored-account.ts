import type { Credentials } from './credentials';
import type { SocialCenterAccounts } from './login-account';

/** One account remembered on the device. */
export class StoredAccount {
  constructor(
    readonly avatar: string,
    readonly username: string,
    readonly credentials: Credentials,
    /** None for a cross-centre account, as `idUser`. */
    readonly idApplication: number | null = null,
    readonly centerName = '',
    readonly idUser: number | null = null,
    readonly fullName = '',
    readonly loggedWithSocialAccount = false,
    readonly idTesklinkUser = '',
    readonly socialLinkedAccountsByCenter: SocialCenterAccounts[] = [],
  ) {}
}
