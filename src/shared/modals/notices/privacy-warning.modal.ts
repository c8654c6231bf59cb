import { Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { BigIconTextCardComponent } from '../../components/cards/big-icon-text-card.component';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';
import { NoticePageComponent } from './notice-page.component';
import { UnderstoodButtonComponent } from './understood-button.component';

/** Tells a member who hides their name, once per device, that they can only read a chat. */
@Component({
  selector: 'privacy-warning-modal',
  imports: [BigIconTextCardComponent, BigImageInfoTextComponent, NoticePageComponent, TranslatePipe, UnderstoodButtonComponent],
  template: `
    <notice-page>
      <big-image-info-text
        iconClass="far fa-exclamation-circle"
        iconColor="blue"
        [titleText]="'see_coach_messages' | translate"
        [subtitleText]="'no_messages_no_writing' | translate"
      />
      <understood-button [text]="'understood_continue' | translate" />
      <big-icon-text-card
        buttonIconClass="far fa-sliders-simple"
        [buttonText]="'change_privacy_settings' | translate"
        [primaryText]="'chat_privacy_warning' | translate"
        (buttonClick)="changePrivacySettings()"
      />
    </notice-page>
  `,
})
export class PrivacyWarningModal {
  private readonly routingService = inject(RoutingService);
  private readonly modalElement = inject(IonModalToken);

  constructor() {
    inject(LocalStorageService).setStringifyStorageData(StorageKey.PRIVACY_WARNING_SHOWN, true);
  }

  protected async changePrivacySettings(): Promise<void> {
    await this.modalElement.dismiss();
    this.routingService.goToPrivacySettings();
  }
}
