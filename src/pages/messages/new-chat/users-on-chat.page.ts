import { Component, computed, inject, linkedSignal } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { SessionRecords } from '@app/core/session/session-records.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { UserCardComponent } from './user-card.component';

/** Who takes part in a conversation. While it is being put together, each but the member can be removed. */
@Component({
  selector: 'app-user-chat',
  imports: [SharedComponentsModule, UserCardComponent],
  template: `
    <custom-header [titleText]="'users_on_chat' | translate" />
    <ion-content>
      <div class="panel people">
        @for (user of users(); track user.idUser) {
          <user-card
            [iconClass]="canRemove() && user.idUser !== member()?.idUser ? 'fal fa-trash-alt' : ''"
            [iconLabel]="'remove' | translate"
            [user]="user"
            (iconClick)="remove($event)"
          />
        }
      </div>
    </ion-content>
  `,
  styles: `
    .people {
      margin: var(--space-2) var(--space-4) var(--space-4);
    }
  `,
})
export class UsersOnChatPage {
  protected readonly member = inject(SessionRecords).member;

  private readonly state = pageState('usersOnChat');
  protected readonly users = linkedSignal(() => [...(this.state()?.usersOnChat ?? [])]);
  protected readonly canRemove = computed(() => !this.state()?.isChatCreated);

  constructor() {
    if (this.state()) GoogleAnalyticsService.trackRoute('Users on conversation');
  }

  /** From the list of the page for a new conversation too, which reads it when the member returns. */
  protected remove(idUser: number): void {
    const given = this.state()!.usersOnChat;
    given.splice(0, given.length, ...given.filter((user) => user.idUser !== idUser));
    this.users.set([...given]);
  }
}
