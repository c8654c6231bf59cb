import { Service, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { sessionIdentity } from '@app/core/storage/session-identity';
import type { Chat, ChatMessage } from '@app/models/chats/chat';

/** A message that has left the field, while nobody knows whether it arrives. */
export class MessageOnItsWay {
  /** The member may have said the same before. */
  private readonly earlier: number;

  constructor(
    readonly message: ChatMessage,
    chat: Chat,
  ) {
    this.earlier = this.countIn(chat);
  }

  isIn(chat: Chat): boolean {
    return this.countIn(chat) > this.earlier;
  }

  private countIn({ messages }: Chat): number {
    const { idUser, text } = this.message;
    return messages.filter((message) => message.idUser === idUser && message.text === text).length;
  }
}

/** What the member writes in one conversation. */
export class Draft {
  /** What stands in the field. */
  readonly text = signal('');
  readonly onItsWay = signal<MessageOnItsWay | null>(null);
  readonly isNotSent = signal(false);

  write(text: string): void {
    this.text.set(text);
    if (!text) this.isNotSent.set(false);
  }

  /** Of a text that was too long for one message the rest stays in the field. */
  send(sent: MessageOnItsWay): void {
    this.onItsWay.set(sent);
    this.isNotSent.set(false);
    this.text.update((text) => text.slice(sent.message.text.length));
  }

  /** Before what was typed since. */
  takeBack({ message }: MessageOnItsWay): void {
    this.text.update((typed) => [message.text, typed].filter(Boolean).join('\n'));
    this.onItsWay.set(null);
  }
}

/** What was not sent waits in its conversation, also for who has left it, until the session ends. */
@Service()
export class DraftsService {
  private readonly drafts = new Map<number, Draft>();

  constructor() {
    sessionIdentity.ended.pipe(takeUntilDestroyed()).subscribe(() => this.drafts.clear());
  }

  getDraft(idChat: number): Draft {
    const draft = this.drafts.get(idChat) ?? new Draft();
    this.drafts.set(idChat, draft);
    return draft;
  }
}
