/*
 * Describes an account that the device remembers: either one at a single centre, with its ids, or
 * a cross-centre one, whose ids are null.
 */
import { DataRecord } from '../common/data-record';
import type { Credentials } from './credentials';
import type { SocialCenterAccounts } from './login-account';

/** One account remembered on the device. */
export class StoredAccount extends DataRecord {
  readonly avatar: string = '';
  readonly username: string = '';
  readonly credentials: Credentials = { usernameOrEmail: '', password: '' };
  /** None for a cross-centre account, as `idUser`. */
  readonly idApplication: number | null = null;
  readonly centerName: string = '';
  readonly idUser: number | null = null;
  readonly fullName: string = '';
  readonly loggedWithSocialAccount: boolean = false;
  readonly idTesklinkUser: string = '';
  /**
   * Grouped by centre, so that one cross-centre account can lead to several accounts at each.
   */
  readonly socialLinkedAccountsByCenter: SocialCenterAccounts[] = [];
}
