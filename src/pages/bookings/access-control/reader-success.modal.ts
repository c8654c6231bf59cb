import { Component } from '@angular/core';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';

/** The reader has let the member in. */
@Component({
  selector: 'reader-success-modal',
  imports: [BigImageInfoTextComponent, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="notice" role="status">
        <big-image-info-text
          iconClass="far fa-check"
          backgroundColor="green"
          iconColor="green"
          [subtitleText]="'you_can_enter' | translate"
          [titleText]="'great' | translate"
        />
      </div>
    </ion-content>
  `,
  styleUrl: '../../../shared/modals/notices/notice.css',
})
export class ReaderSuccessModal {}
