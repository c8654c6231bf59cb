import { type BuiltReply, expectSoundRecords, startStandIn } from '@app/testing/stand-in';
import { it } from 'vitest';
import { readRecord } from '../common/read';
import { buildPushNotifications } from '../notifications/push-notification.builder';
import { buildChat, buildChatSummaries } from './chat.builder';

startStandIn();

it.each<BuiltReply>([
  ['conversations/getConversations.php', {}, 'conversations', buildChatSummaries],
  [
    'conversations/getConversation.php',
    { id_conversation: 803 },
    'conversation',
    (conversation) => buildChat(readRecord(conversation) ?? {}),
  ],
  ['notifications/getUserUnreadNotifications.php', {}, 'notifications', buildPushNotifications],
])('%s gives a sound record with any one member missing or odd', expectSoundRecords);
