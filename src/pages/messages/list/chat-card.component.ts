import { Component, input, output } from '@angular/core';
import type { ChatSummary } from '@app/models/chats/chat';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';
import { MoreThanOneHundredPipe } from '@app/shared/pipes/texts/more-than-one-hundred.pipe';

/** A conversation with its last message. One that has just begun has none. */
@Component({
  selector: 'chat-card',
  imports: [CustomImgComponent, MoreThanOneHundredPipe],
  template: `
    @let count = chat().totalUnreadMessages;
    <button type="button" [class.unread]="count > 0" (click)="cardClick.emit()">
      <custom-img size="normal" [link]="chat().image" />
      <span class="texts">
        <span class="title">{{ chat().title }}</span>
        <span class="message">{{ chat().lastMessageInfo?.text }}</span>
      </span>
      <span class="end">
        <span>{{ chat().lastMessageInfo?.timestamp }}</span>
        @if (count > 0) {
          <span class="count">{{ count | moreThanOneHundred }}</span>
        }
      </span>
    </button>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      box-sizing: border-box;
      width: 100%;
      height: 4.75rlh;
      padding: 0 var(--space-4) 0 var(--space-3);
      border: 0;
      border-radius: var(--radius-md);
      background: var(--color-surface);
      box-shadow: var(--shadow-card);
      color: var(--color-text);
      cursor: pointer;
      font: inherit;
      font-variant-numeric: inherit;
      text-align: start;
    }

    .texts {
      display: grid;
      flex: 1;
      min-width: 0;
    }

    .title,
    .message {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }

    .title {
      font-weight: var(--weight-bold);
    }

    .message {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }

    .unread .message {
      color: var(--color-primary);
      font-weight: var(--weight-medium);
    }

    /* So narrow that the time stands below the day. */
    .end {
      display: grid;
      flex: none;
      justify-items: end;
      gap: 2px;
      width: 4.25rlh;
      color: var(--color-text-muted);
      font-size: var(--text-xs);
      line-height: var(--line-tight);
      text-align: end;
    }

    .count {
      display: grid;
      place-items: center;
      box-sizing: border-box;
      min-width: 1.375rlh;
      height: 1.375rlh;
      padding-inline: var(--space-1);
      border-radius: var(--radius-full);
      background: var(--color-accent);
      color: var(--color-on-accent);
      font-weight: var(--weight-bold);
    }

    /* Large text: the name has its line for itself. */
    @container page (max-width: 17rlh) {
      button {
        flex-wrap: wrap;
        height: auto;
        padding-block: var(--space-3);
      }

      .title {
        white-space: normal;
      }

      .end {
        display: flex;
        flex: 1 0 100%;
        align-items: center;
        justify-content: space-between;
      }
    }
  `,
})
export class ChatCardComponent {
  readonly chat = input.required<ChatSummary>();

  readonly cardClick = output();
}
