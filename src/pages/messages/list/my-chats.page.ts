import { Component, computed, inject, signal } from '@angular/core';
import { onGoBack } from '@app/core/device/on-go-back';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { ChatSummary } from '@app/models/chats/chat';
import { ChatsService } from '@app/services/chats/chats.service';
import { FIRST_HEADER_BUTTON_ID, type HeaderButton } from '@app/shared/components/headers/header-button';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { ChatCardComponent } from './chat-card.component';

/** The member's conversations. */
@Component({
  selector: 'app-user-chats',
  imports: [ChatCardComponent, SharedComponentsModule],
  templateUrl: './my-chats.page.html',
  styles: `
    .search {
      display: block;
      padding: var(--space-1) var(--space-4) var(--space-1) var(--space-2);
    }

    .chats {
      padding: var(--space-2) var(--space-4);

      --rows-gap: var(--space-3);
    }

    .none {
      display: grid;
      justify-items: center;
      gap: var(--space-3);
    }

    @media (min-width: 1024px) {
      :host {
        --column-width: 64rem;
      }
    }
  `,
})
export class MyChatsPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly chatsService = inject(ChatsService);
  protected readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  private readonly center = load({ ask: () => this.applicationService.getApplicationData(), once: true });
  protected readonly chats = load({ ask: () => this.chatsService.getMyChats(), live: true });
  protected readonly canCreateConversations = computed(() => this.center.value()?.canCreateConversations() ?? false);
  protected readonly isEmpty = computed(() => this.chats.value()?.length === 0);

  protected readonly isSearching = signal(false);
  protected readonly searchValue = signal('');
  protected readonly found = computed(() => {
    const isFound = this.utilitiesService.searchFor(this.searchValue());
    return (this.chats.value() ?? []).filter(({ lastMessageInfo, title }) =>
      [title, lastMessageInfo?.text ?? '', lastMessageInfo?.timestamp ?? ''].some(isFound),
    );
  });

  protected readonly headerButtons = computed((): HeaderButton[] => [
    {
      id: FIRST_HEADER_BUTTON_ID,
      iconClass: 'fal fa-magnifying-glass',
      showButton: !!this.chats.value()?.length,
      label: this.translateService.translate('search')(),
    },
  ]);

  constructor() {
    GoogleAnalyticsService.trackRoute('Conversations');
    onGoBack(() => this.routingService.goToMyProfile());
  }

  protected readonly idOf = ({ idChat }: ChatSummary) => idChat;
}
