import type { UserType } from './user-type';

/** What a member may know of somebody else at the centre. */
export interface FoundUser {
  idUser: number;
  avatar: string;
  fullName: string;
  userType: UserType;
  username: string;
  /** Takes messages, so that a conversation may be opened with them. */
  canBeAdded: boolean;
}
