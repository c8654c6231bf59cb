import { Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { ApplicationService } from '@app/core/session/application.service';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { NoticePageComponent } from './notice-page.component';

/** Only the centre itself cancels this membership. */
@Component({
  selector: 'terms-and-conditions-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, NoticePageComponent, TranslatePipe],
  template: `
    <notice-page>
      <big-image-info-text
        iconClass="far fa-seal-exclamation"
        iconColor="blue"
        [titleText]="'oops' | translate"
        [subtitleText]="'cannot_cancel_membership' | translate: { centerName }"
        [extraText]="'request_cancellation' | translate"
      />
      <custom-color-button [text]="'understood' | translate" (buttonClick)="modalElement.dismiss()" />
    </notice-page>
  `,
})
export class CannotCancelMembershipModal {
  protected readonly modalElement = inject(IonModalToken);
  protected readonly centerName = ApplicationService.getCenterName();
}
