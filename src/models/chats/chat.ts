import { DataRecord } from '../common/data-record';

export interface ChatUser {
  idUser: number;
  fullName: string;
  avatar: string;
}

export interface ChatMessage {
  /** None until the server has told it. */
  id?: number;
  idUser: number;
  timestamp: string;
  text: string;
}

/** One conversation. */
export class Chat extends DataRecord {
  readonly title: string = '';
  /** The people of a class talk here. */
  readonly isFromActivity: boolean = false;
  readonly users: ChatUser[] = [];
  /** The oldest first. */
  readonly messages: ChatMessage[] = [];

  isGroupChat(): boolean {
    return this.users.length > 2 || this.isFromActivity;
  }
}

/** One row of the member's conversations. */
export interface ChatSummary {
  idChat: number;
  totalUnreadMessages: number;
  usersList: ChatUser[];
  /** Null in a conversation that has just begun. */
  lastMessageInfo: ChatMessage | null;
  image: string;
  title: string;
}
