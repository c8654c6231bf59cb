import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonBackground } from '../../components/buttons/button-background';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { IconAlignment } from '../../components/buttons/icon-alignment';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';

/** Why a payment by direct debit is not settled yet. */
@Component({
  selector: 'processing-sepa-info-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="notice">
        <big-image-info-text
          iconClass="fal fa-building-columns"
          [titleText]="'processing_sepa' | translate"
          [subtitleText]="'sepa_info.0' | translate"
          [extraCardTexts]="['sepa_info.1' | translate, 'sepa_info.2' | translate, 'sepa_info.3' | translate]"
        />
        <custom-color-button
          iconClass="fal fa-chevron-right"
          [background]="ButtonBackground.TRANSPARENT"
          [iconAlignment]="IconAlignment.RIGHT"
          [text]="'understood_thanks' | translate"
          (buttonClick)="modalElement.dismiss()"
        />
      </div>
    </ion-content>
  `,
  styleUrl: './notice.css',
})
export class ProcessingSepaInfoModal {
  protected readonly modalElement = inject(IonModalToken);
  protected readonly ButtonBackground = ButtonBackground;
  protected readonly IconAlignment = IconAlignment;
}
