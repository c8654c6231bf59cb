import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonBackground } from '../../components/buttons/button-background';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { IconAlignment } from '../../components/buttons/icon-alignment';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { ModalHeaderBackground } from '../../components/headers/modal-header-background';
import { ModalHeaderComponent } from '../../components/headers/modal-header.component';

/** Stands before the page that settles the member's pending payments. Only its button closes it. */
@Component({
  selector: 'pending-payments-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, IonContent, ModalHeaderComponent, TranslatePipe],
  template: `
    <modal-header [background]="ModalHeaderBackground.BLUE" [showDismissButton]="false" />
    <ion-content>
      <div class="notice">
        <big-image-info-text
          iconClass="far fa-money-check-alt"
          [titleText]="'you_have_pending_payments' | translate"
          [subtitleText]="'necessary_pending_payments' | translate"
          [extraCardTexts]="['pending_payment_list' | translate, 'contact_center_on_error' | translate]"
        />
        <custom-color-button
          iconClass="fal fa-chevron-right"
          [background]="ButtonBackground.TRANSPARENT"
          [iconAlignment]="IconAlignment.RIGHT"
          [text]="'understood_continue' | translate"
          (buttonClick)="modalElement.dismiss()"
        />
      </div>
    </ion-content>
  `,
  styleUrl: './notice.css',
})
export class PendingPaymentsModal {
  protected readonly modalElement = inject(IonModalToken);
  protected readonly ButtonBackground = ButtonBackground;
  protected readonly IconAlignment = IconAlignment;
  protected readonly ModalHeaderBackground = ModalHeaderBackground;
}
