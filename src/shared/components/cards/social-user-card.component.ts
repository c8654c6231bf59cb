import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { TranslatePipe } from '@ngx-translate/core';
import type { LoginAccount } from '@app/models/accounts/login-account';
import { CustomImgComponent } from '../controls/custom-img.component';

export type SocialUserDto = Pick<LoginAccount, 'idUser' | 'username' | 'fullName' | 'avatar' | 'membershipNumber'>;

/** One of several accounts of a member at the same centre. */
@Component({
  selector: 'social-user-card',
  imports: [CustomImgComponent, IonRippleEffect, TranslatePipe],
  template: `
    @if (user(); as user) {
      <button type="button" class="card ion-activatable" (click)="cardClick.emit(user.idUser)">
        <custom-img border="secondary_custom_color" [link]="user.avatar" size="huge" />
        <span class="name">{{ user.fullName }}</span>
        <span>
          <span class="label">{{ 'username' | translate }}</span>
          {{ user.username }}
        </span>
        @if (user.membershipNumber) {
          <span>
            <span class="label">{{ 'types_of_user.4' | translate }}</span>
            {{ user.membershipNumber }}
          </span>
        }
        <span class="select">{{ 'select_this_user' | translate }}</span>
        <ion-ripple-effect />
      </button>
    }
  `,
  styleUrls: ['./card.css', './social-user-card.component.css'],
})
export class SocialUserCardComponent {
  readonly user = input<SocialUserDto>();

  readonly cardClick = output<number>();
}
