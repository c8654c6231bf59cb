/*
 * Keeps conversations between members and those that belong to a class, and tells the others of
 * new messages. Who takes part is either a fixed list of members or, for a class, whoever has a
 * place at that moment, and access, titles and notices build on that. Messages are only appended,
 * and what a member has seen is a count of them, so reading and sending both move that count. A
 * conversation that is missing is begun on demand.
 */
import { signedIn, type MemberCall, type Route } from '../api.ts';
import { message, type Conversation } from '../data/chats.ts';
import { fullName } from '../data/members.ts';
import { notice } from '../data/notifications.ts';
import { stamp } from '../dates.ts';
import { refuse } from '../reply.ts';
import { find, type World } from '../world.ts';
import { sessionName } from './booking/classes/names.ts';
import { placesOf } from './booking/classes/places.ts';
import { personReply } from './booking/members.ts';

/**
 * The codes that refusals here send: MISSING for an unusable text, NOT_FOUND also for
 * conversations the sender takes no part in.
 */
const MISSING = 2;
const NOT_FOUND = 4;
const NOT_ALLOWED = 7;
/**
 * Counted on the text as sent, spaces included; exactly 1500 still passes.
 */
const LONGEST_MESSAGE = 1500;

/** In the conversation of a class are those who have a place now. */
function peopleOf(world: World, { memberIds, sessionId }: Conversation): number[] {
  // Without a session the stored memberIds count. With one they are ignored, and the Set lists a
  // member once even if several places carry the same id.
  const session = find(world.sessions, sessionId);
  return session ? [...new Set(placesOf(world, session).map(({ memberId }) => memberId))] : memberIds;
}

/**
 * With 12 messages and a count of 9 there are 3 unread; whoever never looked has no count, so all
 * are unread. Removing messages would upset these numbers.
 */
const unreadBy = ({ messages, seen }: Conversation, memberId: number): number => messages.length - (seen.get(memberId) ?? 0);

const isTaking = (world: World, conversation: Conversation, memberId: number): boolean =>
  peopleOf(world, conversation).includes(memberId);

function userReply(call: MemberCall, memberId: number) {
  const { name, avatar } = personReply(call, memberId);
  return { id_user: memberId, full_name: name, avatar_mobile: avatar };
}

function titleOf(call: MemberCall, conversation: Conversation): string {
  const session = find(call.world.sessions, conversation.sessionId);
  if (session) return sessionName(call.world, session);
  // Between members the title depends on who asks: each sees the names of the others, not their
  // own.
  return conversation.memberIds
    .filter((id) => id !== call.sender.id)
    .map((id) => fullName(find(call.world.members, id)!))
    .join(', ');
}

function imageOf(call: MemberCall, { memberIds, sessionId }: Conversation): string {
  // A class shows the picture of its activity. Otherwise it is the avatar of the first other
  // member, or the sender's own if none is found.
  const activity = find(call.world.activities, find(call.world.sessions, sessionId)?.activityId ?? null);
  if (activity) return call.picture(activity.image);
  return call.avatar(find(call.world.members, memberIds.find((id) => id !== call.sender.id) ?? null) ?? call.sender);
}

const messageReply = ({ id, memberId, sentAt, text }: Conversation['messages'][number]) => ({
  id_message: id,
  id_user: memberId,
  timestamp: stamp(sentAt),
  text,
});

function ownConversation(call: MemberCall): Conversation {
  const conversation = find(call.world.conversations, call.number('id_conversation'));
  // A conversation that does not exist and one of other people are refused alike, so the answer
  // does not tell them apart.
  return conversation && isTaking(call.world, conversation, call.sender.id) ? conversation : refuse(NOT_FOUND);
}

/** Seen by its author; the others are told of the latest, until they look. */
function send(call: MemberCall, to: Conversation): void {
  const { world, sender } = call;
  const text = call.text('message');
  // Refused before anything is stored; a text of spaces alone counts as empty.
  if (!text.trim() || text.length > LONGEST_MESSAGE) refuse(MISSING);
  to.messages.push(message(sender.id, text));
  // Set after the push, so that the count includes the new message and it is not unread for its
  // own author.
  to.seen.set(sender.id, to.messages.length);
  for (const memberId of peopleOf(world, to)) {
    if (memberId === sender.id || !find(world.members, memberId)) continue;
    // Has to come before the new notice is added, or that one would be marked as read too. Each
    // person is left with one unread notice per conversation, the latest.
    forgetNotices(world, to, memberId);
    // Sent as text, and forgetNotices compares it as text; a number here would never match.
    const extra = { id_conversation: String(to.id) };
    world.notices.push(notice(memberId, 'conversation', 'conversation', fullName(sender), text, { extra }));
  }
}

function forgetNotices(world: World, { id }: Conversation, ownerId: number): void {
  for (const told of world.notices) {
    // The extra of a notice can also be an array, which has no conversation id to compare.
    const isAbout = !Array.isArray(told.extra) && told.extra['id_conversation'] === String(id);
    if (isAbout && told.memberId === ownerId) told.isRead = true;
  }
}

function begin({ world, sender }: MemberCall, about: Pick<Conversation, 'memberIds' | 'sessionId'>): Conversation {
  // One above the highest id in use, whatever the order of the list.
  const id = Math.max(...world.conversations.map((conversation) => conversation.id)) + 1;
  const conversation = { ...about, id, centerId: sender.centerId, messages: [], seen: new Map() };
  world.conversations.push(conversation);
  return conversation;
}

/** The conversation of a class begins when somebody first looks for it. */
const conversationOfSession = (call: MemberCall, sessionId: number): Conversation =>
  call.world.conversations.find((conversation) => conversation.sessionId === sessionId) ??
  begin(call, { memberIds: [], sessionId });

export function conversationReply(call: MemberCall, sessionId: number) {
  const { sender } = call;
  // Merely asking for this reply can begin the conversation. That is why the list of conversations
  // leaves out those of a class without messages.
  const conversation = conversationOfSession(call, sessionId);
  return { id_conversation: conversation.id, unread_messages: unreadBy(conversation, sender.id) };
}

/** Asked for twice, as after a lost answer, the same people get the same conversation. */
function create(call: MemberCall): Conversation {
  const { world, sender } = call;
  // The sender comes first and duplicates fall away: sender 5 with "7,5,7" gives [5, 7], so the
  // slice below holds exactly the others.
  const ids = [...new Set([sender.id, ...call.text('users').split(',').map(Number)])];
  const others = ids.slice(1).map((id) => find(world.members, id));
  // An id without a member has no centerId and is refused together with members of other centers.
  // Naming only oneself leaves no others and is refused too.
  if (others.length === 0 || others.some((member) => member?.centerId !== sender.centerId)) refuse(NOT_FOUND);
  // Both sides must accept messages. The members are known to exist here, because the line above
  // refused otherwise.
  if (!sender.privacy['receive_messages'] || others.some((member) => !member!.privacy['receive_messages'])) refuse(NOT_ALLOWED);
  // Same number of people and each of them included means the same group, in whatever order. Class
  // conversations are skipped, as their memberIds say nothing about who takes part.
  const known = world.conversations.find(
    ({ memberIds, sessionId }) =>
      sessionId === null && memberIds.length === ids.length && ids.every((id) => memberIds.includes(id)),
  );
  return known ?? begin(call, { memberIds: ids, sessionId: null });
}

export const routes: Route[] = [
  signedIn('POST', 'conversations/getConversations.php', (call) => ({
    conversations: call.world.conversations
      .filter(({ messages, sessionId }) => sessionId === null || messages.length > 0)
      .filter((conversation) => isTaking(call.world, conversation, call.sender.id))
      .map((conversation) => {
        // Undefined while nothing has been written yet; such a conversation between members is
        // listed all the same, with last_message null.
        const last = conversation.messages.at(-1);
        return {
          id_conversation: String(conversation.id),
          new_messages_count: unreadBy(conversation, call.sender.id),
          users: peopleOf(call.world, conversation).map((id) => userReply(call, id)),
          last_message: last ? messageReply(last) : null,
          image: imageOf(call, conversation),
          title: titleOf(call, conversation),
        };
      }),
  })),

  signedIn('POST', 'conversations/getConversation.php', (call) => {
    const conversation = ownConversation(call);
    // Opening a conversation is what marks it as read: the count moves to the end and its notices
    // are settled, so that badge and notices agree.
    conversation.seen.set(call.sender.id, conversation.messages.length);
    forgetNotices(call.world, conversation, call.sender.id);
    return {
      conversation: {
        title: titleOf(call, conversation),
        is_from_activity: conversation.sessionId !== null,
        users: peopleOf(call.world, conversation).map((id) => userReply(call, id)),
        messages: conversation.messages.map(messageReply),
      },
    };
  }),

  signedIn('POST', 'conversations/sendMessage.php', (call) => {
    send(call, ownConversation(call));
  }),

  signedIn('POST', 'activities/sendMessage.php', (call) => {
    const { world, sender } = call;
    const session = find(world.sessions, call.number('id_activity_calendar')) ?? refuse(NOT_FOUND);
    // Checked before the conversation is looked for, so somebody without a place in the class
    // cannot cause one to begin.
    if (!placesOf(world, session).some(({ memberId }) => memberId === sender.id)) refuse(NOT_FOUND);
    send(call, conversationOfSession(call, session.id));
  }),

  signedIn('POST', 'conversations/createConversation.php', (call) => ({
    conversation: { id_conversation: String(create(call).id) },
  })),
];
