import type { CenterAddress } from '../center/app-data';
import type { CustomField } from '../forms/custom-field';

/** One account of a member at one centre, with which a login continues. */
export class LoginAccount {
  constructor(
    readonly idUser: number,
    readonly idApplication: number,
    readonly username: string,
    readonly fullName: string,
    readonly avatar: string,
    readonly membershipNumber: string,
    readonly requiredFields: CustomField[],
    readonly isTesklinkUser: boolean,
    readonly userCanBeRemoved: boolean,
    readonly jwtToken: string,
    readonly recoveryToken: string,
    readonly isBlockedFromApp: boolean,
  ) {}
}

/** One centre of a cross-centre member with the accounts linked there. */
export interface SocialCenterAccounts {
  linkedAccounts: LoginAccount[];
  idCenter: number;
  centerName: string;
  centerAddress: CenterAddress;
}
