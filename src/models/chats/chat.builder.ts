import { parseDate } from '../common/parse-date';
import { readFlag, readList, readNumber, readRecord, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { Chat, type ChatMessage, type ChatSummary, type ChatUser } from './chat';

export function buildChat(conversation: Reply): Chat {
  return Chat.of({
    title: readText(conversation['title']),
    isFromActivity: readFlag(conversation['is_from_activity']),
    users: readList(conversation['users']).map(buildUser),
    messages: readList(conversation['messages']).map(buildMessage),
  });
}

/** What is unread comes first, then the newest; a conversation that has just begun counts as new. */
export function buildChatSummaries(conversations: unknown): ChatSummary[] {
  const time = ({ lastMessageInfo }: ChatSummary) => parseDate(lastMessageInfo?.timestamp).getTime() || Number.POSITIVE_INFINITY;
  return readList(conversations)
    .map(buildSummary)
    .sort((one, other) => {
      const [ownTime, otherTime] = [time(one), time(other)];
      return other.totalUnreadMessages - one.totalUnreadMessages || (ownTime === otherTime ? 0 : otherTime > ownTime ? 1 : -1);
    });
}

function buildSummary(conversation: Reply): ChatSummary {
  const lastMessage = readRecord(conversation['last_message']);
  return {
    idChat: readNumber(conversation['id_conversation']),
    totalUnreadMessages: readNumber(conversation['new_messages_count']),
    usersList: readList(conversation['users']).map(buildUser),
    lastMessageInfo: lastMessage && buildMessage(lastMessage),
    image: readText(conversation['image']),
    title: readText(conversation['title']),
  };
}

function buildUser(user: Reply): ChatUser {
  return {
    idUser: readNumber(user['id_user']),
    fullName: readText(user['full_name']),
    avatar: readText(user['avatar_mobile']),
  };
}

function buildMessage(message: Reply): ChatMessage {
  return {
    id: readNumber(message['id_message']),
    idUser: readNumber(message['id_user']),
    timestamp: readText(message['timestamp']),
    text: readText(message['text']),
  };
}
