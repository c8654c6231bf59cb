import { Component, computed, inject, input } from '@angular/core';
import { SessionRecords } from '@app/core/session/session-records.service';
import type { ChatMessage } from '@app/models/chats/chat';
import { HoursMinutesPipe } from '@app/shared/pipes/dates/hours-minutes.pipe';

/** One message: the member's own at the end side, those of others at the start side. */
@Component({
  selector: 'message-card',
  imports: [HoursMinutesPipe],
  template: `
    @if (isGroupChat() && !isOwn()) {
      <h2>{{ userFullName() }}</h2>
    }
    <span class="text">{{ message().text }}</span>
    @if (isOnItsWay()) {
      <i class="time far fa-clock" aria-hidden="true"></i>
    } @else {
      <time class="time">{{ message().timestamp | hoursMinutes }}</time>
    }
  `,
  styles: `
    :host {
      display: flow-root;
      align-self: flex-start;
      box-sizing: border-box;
      max-width: 80%;
      padding: var(--space-2) var(--space-3);
      border-radius: 1.125rem;
      border-end-start-radius: var(--space-1);
      background: var(--color-surface);
      overflow-wrap: break-word;
    }

    :host(.own) {
      align-self: flex-end;
      border-end-start-radius: 1.125rem;
      border-end-end-radius: var(--space-1);
      background: var(--color-accent-tint-strong);
    }

    h2 {
      color: var(--color-text-blue);
      font-size: var(--text-sm);
      font-weight: var(--weight-medium);
    }

    .text {
      white-space: pre-wrap;
    }

    /* At the end of the last line, where that has room. */
    .time {
      float: inline-end;
      margin-block-start: var(--space-1);
      margin-inline-start: var(--space-3);
      color: var(--color-text-muted);
      font-size: var(--text-xs);
      font-variant-numeric: tabular-nums lining-nums;
    }
  `,
  host: { '[class.own]': 'isOwn()' },
})
export class MessageCardComponent {
  readonly message = input.required<ChatMessage>();
  readonly userFullName = input('');
  readonly isGroupChat = input(false);
  readonly isOnItsWay = input(false);

  private readonly member = inject(SessionRecords).member;

  protected readonly isOwn = computed(() => this.message().idUser === this.member()?.idUser);
}
