import type { CenterAddress } from '../center/app-data';
import { DataRecord } from '../common/data-record';
import type { CustomField } from '../forms/custom-field';

/** One account of a member at one centre, with which a login continues. */
export class LoginAccount extends DataRecord {
  readonly idUser: number = 0;
  readonly idApplication: number = 0;
  readonly username: string = '';
  readonly fullName: string = '';
  readonly avatar: string = '';
  readonly membershipNumber: string = '';
  readonly requiredFields: CustomField[] = [];
  readonly isTesklinkUser: boolean = false;
  readonly userCanBeRemoved: boolean = false;
  readonly jwtToken: string = '';
  readonly recoveryToken: string = '';
  readonly isBlockedFromApp: boolean = false;
}

/** One centre of a cross-centre member with the accounts linked there. */
export interface SocialCenterAccounts {
  linkedAccounts: LoginAccount[];
  idCenter: number;
  centerName: string;
  centerAddress: CenterAddress;
}
