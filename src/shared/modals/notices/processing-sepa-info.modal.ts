import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { NoticePageComponent } from './notice-page.component';
import { UnderstoodButtonComponent } from './understood-button.component';

/** Why a payment by direct debit is not settled yet. */
@Component({
  selector: 'processing-sepa-info-modal',
  imports: [BigImageInfoTextComponent, NoticePageComponent, TranslatePipe, UnderstoodButtonComponent],
  template: `
    <notice-page>
      <big-image-info-text
        iconClass="fal fa-building-columns"
        [titleText]="'processing_sepa' | translate"
        [subtitleText]="'sepa_info.0' | translate"
        [extraCardTexts]="['sepa_info.1' | translate, 'sepa_info.2' | translate, 'sepa_info.3' | translate]"
      />
      <understood-button [text]="'understood_thanks' | translate" />
    </notice-page>
  `,
})
export class ProcessingSepaInfoModal {}
