import { Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { ModalHeaderComponent } from '../../components/headers/modal-header.component';
import { DasgateRecommendationsComponent } from './dasgate-recommendations.component';
import { NoticePageComponent } from './notice-page.component';

/** The entrance refused the photo. Closes with true to take another. */
@Component({
  selector: 'dasgate-error-modal',
  imports: [
    BigImageInfoTextComponent,
    CustomColorButtonComponent,
    DasgateRecommendationsComponent,
    ModalHeaderComponent,
    NoticePageComponent,
    TranslatePipe,
  ],
  template: `
    <notice-page>
      <modal-header background="blue" [closingValue]="false" />
      <big-image-info-text
        iconClass="fas fa-xmark"
        iconColor="red"
        [titleText]="'something_went_wrong' | translate"
        [subtitleText]="'photo_not_accepted' | translate"
      />
      <dasgate-recommendations />
      <custom-color-button [text]="'try_again' | translate" (buttonClick)="modalElement.dismiss(true)" />
    </notice-page>
  `,
})
export class DasgateErrorModal {
  protected readonly modalElement = inject(IonModalToken);
}
