import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { ModalHeaderComponent } from '../../components/headers/modal-header.component';
import { NoticePageComponent } from './notice-page.component';
import { UnderstoodButtonComponent } from './understood-button.component';

/** Shown before the page on which the member pays what is pending. Only its button closes it. */
@Component({
  selector: 'pending-payments-modal',
  imports: [BigImageInfoTextComponent, ModalHeaderComponent, NoticePageComponent, TranslatePipe, UnderstoodButtonComponent],
  template: `
    <notice-page>
      <modal-header background="blue" [showDismissButton]="false" />
      <big-image-info-text
        iconClass="far fa-money-check-alt"
        [titleText]="'you_have_pending_payments' | translate"
        [subtitleText]="'necessary_pending_payments' | translate"
        [extraCardTexts]="['pending_payment_list' | translate, 'contact_center_on_error' | translate]"
      />
      <understood-button [text]="'understood_continue' | translate" />
    </notice-page>
  `,
})
export class PendingPaymentsModal {}
