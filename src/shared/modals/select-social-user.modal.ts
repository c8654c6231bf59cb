import { Component, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import type { SwiperOptions } from 'swiper/types';
import type { LoginAccount } from '@app/models/accounts/login-account';
import { SocialUserCardComponent, type SocialUserDto } from '../components/cards/social-user-card.component';
import { CustomSpinnerComponent } from '../components/controls/custom-spinner.component';
import { ModalHeaderComponent } from '../components/headers/modal-header.component';
import { CardSliderComponent } from './slider/card-slider.component';

/** A member with several accounts at one centre chooses with which to go on. Closes with its user id. */
@Component({
  selector: 'select-social-user-modal',
  imports: [
    CardSliderComponent,
    CustomSpinnerComponent,
    IonContent,
    ModalHeaderComponent,
    SocialUserCardComponent,
    TranslatePipe,
  ],
  template: `
    <modal-header background="blue" [closingValue]="false" />
    <ion-content>
      @if (socialUserDTOs(); as users) {
        <h1>{{ 'select_user' | translate }}</h1>
        <card-slider [options]="sliderOptions">
          @for (user of users; track user.idUser) {
            <div class="swiper-slide">
              <social-user-card [user]="user" (cardClick)="modalElement.dismiss($event)" />
            </div>
          }
        </card-slider>
      } @else {
        <custom-spinner />
      }
    </ion-content>
  `,
  styleUrl: './select-social-user.modal.css',
})
export class SelectSocialUserModal {
  readonly idApplication = input<number>();
  readonly linkedAccounts = input<LoginAccount[]>([]);

  protected readonly modalElement = inject(IonModalToken);
  protected readonly socialUserDTOs = signal<SocialUserDto[] | null>(null);
  protected readonly sliderOptions: SwiperOptions = {
    slidesPerView: 'auto',
    spaceBetween: 12,
    slidesOffsetBefore: 16,
    slidesOffsetAfter: 16,
    pagination: {
      el: '.swiper-pagination',
      clickable: true,
      bulletActiveClass: 'swiper-pagination-bullet-active dark-blue-custom-bullet',
    },
  };

  ionViewDidEnter(): void {
    this.socialUserDTOs.set(
      this.linkedAccounts().map(({ idUser, username, fullName, avatar, membershipNumber }) => ({
        idUser,
        username,
        fullName,
        avatar,
        membershipNumber,
      })),
    );
  }
}
