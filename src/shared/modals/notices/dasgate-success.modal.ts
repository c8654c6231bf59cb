import { Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { ModalHeaderComponent } from '../../components/headers/modal-header.component';
import { NoticePageComponent } from './notice-page.component';

/** The entrance accepted the photo. */
@Component({
  selector: 'dasgate-success-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, ModalHeaderComponent, NoticePageComponent, TranslatePipe],
  template: `
    <notice-page>
      <modal-header background="blue" [closingValue]="false" />
      <big-image-info-text
        iconClass="fas fa-check"
        iconColor="green"
        [titleText]="'great' | translate"
        [subtitleText]="'photo_uploaded' | translate"
      />
      <custom-color-button [text]="'continue' | translate" (buttonClick)="modalElement.dismiss()" />
    </notice-page>
  `,
})
export class DasgateSuccessModal {
  protected readonly modalElement = inject(IonModalToken);
}
