/*
 * Seeds the demo's conversations and numbers all messages, seeded or new, from one counter.
 * Calling createConversations again builds fresh objects but moves that counter on. No unread
 * count is stored: it follows from comparing a member's number in `seen` with the length of
 * `messages`.
 */
import { at } from '../dates.ts';
import { TALVO } from './centers.ts';

export interface Message {
  id: number;
  memberId: number;
  sentAt: Date;
  text: string;
}

export interface Conversation {
  id: number;
  centerId: number;
  /** The class whose people talk here; null for a conversation of the members below. */
  sessionId: number | null;
  memberIds: number[];
  messages: Message[];
  /** How many of the messages each member has seen. */
  seen: Map<number, number>;
}

const MARTA = 1201;
const LEO = 1202;
const EMMA = 1203;
const PABLO = 1206;
const SARA = 1210;
const ELENA = 1214;
const NURIA = 1217;

/**
 * Raised before use, so the first message gets 6001. Nothing resets it, so seeding again doesn't
 * reuse ids.
 */
let lastMessage = 6000;

export const message = (memberId: number, text: string, sentAt = new Date()): Message => ({
  id: ++lastMessage,
  memberId,
  sentAt,
  text,
});

export function createConversations(): Conversation[] {
  // By default all members have seen everything. A given `seen` replaces that map whole instead of
  // merging with it: conversation 801 leaves Marta at 1 of 2 messages and Leo with no entry.
  // Conversation 805 names no members, so its map starts empty.
  const conversation = (
    id: number,
    memberIds: number[],
    messages: Message[] = [],
    given: Partial<Conversation> = {},
  ): Conversation => ({
    id,
    centerId: TALVO,
    sessionId: null,
    memberIds,
    messages,
    seen: new Map(memberIds.map((memberId) => [memberId, messages.length])),
    ...given,
  });
  return [
    conversation(
      801,
      [MARTA, LEO],
      [
        message(MARTA, '¿Has visto mi esterilla? Creo que la dejé en la sala 2.', at(-1, '20:10')),
        message(LEO, 'La tengo yo. Te la llevo mañana a yoga.', at(-1, '20:32')),
      ],
      { seen: new Map([[MARTA, 1]]) },
    ),
    conversation(
      802,
      [MARTA, ELENA],
      [
        message(MARTA, 'Hola, ¿puedo cambiar mi taquilla por una más grande?', at(-4, '09:05')),
        message(ELENA, 'Claro. Pásate por recepción y te damos la llave.', at(-4, '09:20')),
        message(MARTA, '¡Gracias!', at(-3, '18:02')),
      ],
    ),
    conversation(
      803,
      [NURIA, MARTA, EMMA, LEO, SARA],
      [
        message(NURIA, '¿Quién se apunta al torneo de pádel?', at(-2, '12:45')),
        message(EMMA, 'Me! But I need a partner.', at(-2, '13:01')),
      ],
      {
        seen: new Map([
          [NURIA, 1],
          [EMMA, 2],
        ]),
      },
    ),
    conversation(804, [MARTA, PABLO]),
    conversation(805, [], [message(EMMA, 'Is there a mat for everybody?', at(-1, '08:15'))], { sessionId: 500 }),
  ];
}
