import { Component, computed, input, output } from '@angular/core';
import type { ChatUser } from '@app/models/chats/chat';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';
import { TranslatePipe } from '@ngx-translate/core';

/** The first of those who take part, and where there are more of them the way to their list. */
@Component({
  selector: 'chat-faces',
  imports: [CustomImgComponent, TranslatePipe],
  template: `
    @for (user of shown(); track user.idUser) {
      <custom-img size="smaller" [altText]="user.fullName" [link]="user.avatar" />
    }
    @if (shown().length < users().length) {
      <button type="button" [attr.aria-label]="'users_on_chat' | translate" (click)="more.emit()">
        <i class="fal fa-users" aria-hidden="true"></i>
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
    }

    custom-img,
    button {
      border: 2px solid var(--color-page);
      border-radius: 50%;
    }

    :is(custom-img, button) + :is(custom-img, button) {
      margin-inline-start: -12px;
    }

    button {
      position: relative;
      display: grid;
      place-items: center;
      box-sizing: content-box;
      width: 32px;
      height: 32px;
      padding: 0;
      background: var(--color-tint-strong);
      color: var(--color-text-blue);
      cursor: pointer;
      font-size: 18px;
    }

    /* As large as a finger. */
    button::after {
      position: absolute;
      inset: -6px;
      content: '';
    }
  `,
})
export class ChatFacesComponent {
  readonly users = input.required<readonly ChatUser[]>();
  /** Of more than these, only three are shown. */
  readonly most = input(3);

  readonly more = output();

  protected readonly shown = computed(() => (this.users().length > this.most() ? this.users().slice(0, 3) : this.users()));
}
