import { Component, computed, inject, linkedSignal } from '@angular/core';
import { onGoBack } from '@app/core/device/on-go-back';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import type { Chat } from '@app/models/chats/chat';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ChatFacesComponent } from '../chat-faces.component';
import { ConversationComponent } from './conversation.component';

/** A conversation under the faces and names of those who take part. */
@Component({
  selector: 'app-user-messages',
  imports: [ChatFacesComponent, ConversationComponent, SharedComponentsModule],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        <ion-buttons slot="start">
          <custom-back-button [customFunctionality]="true" (buttonClick)="leave()" />
        </ion-buttons>
        @if (chat(); as chat) {
          <div class="who">
            @if (chat.isGroupChat()) {
              <chat-faces [most]="4" [users]="chat.users" (more)="routingService.goToUsersOnChat(chat.users, true)" />
            } @else {
              <custom-img [link]="otherAvatar()" />
            }
            <h1>{{ chat.title }}</h1>
          </div>
        }
      </ion-toolbar>
    </ion-header>
    <ion-content>
      @for (id of ids(); track id) {
        <conversation [idChat]="id" (chatData)="chat.set($event)" />
      }
    </ion-content>
  `,
  styles: `
    ion-header {
      border-block-end: 1px solid var(--color-border);
    }

    .who {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      padding-inline-end: var(--space-3);
    }

    h1 {
      overflow: hidden;
      font-size: var(--text-md);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class MessagesPage {
  protected readonly routingService = inject(RoutingService);
  private readonly member = inject(SessionRecords).member;

  private readonly state = pageState('idChat');
  /** A list of one, so that each conversation has a component of its own. */
  protected readonly ids = computed(() => [this.state()?.idChat].filter((id) => id !== undefined));

  protected readonly chat = linkedSignal<unknown, Chat | undefined>({ source: this.ids, computation: () => undefined });
  protected readonly otherAvatar = computed(
    () => this.chat()?.users.find(({ idUser }) => idUser !== this.member()?.idUser)?.avatar,
  );

  constructor() {
    if (this.state()) GoogleAnalyticsService.trackRoute('Conversation');
    onGoBack(() => this.leave());
  }

  protected leave(): void {
    this.routingService.goToMyMessages(true);
  }
}
