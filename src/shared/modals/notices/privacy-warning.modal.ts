import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { ButtonBackground } from '../../components/buttons/button-background';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { IconAlignment } from '../../components/buttons/icon-alignment';
import { BigIconTextCardComponent } from '../../components/cards/big-icon-text-card.component';
import { BigImageIconColor } from '../../components/cards/big-image-icon-color';
import { BigImageInfoTextComponent } from '../../components/cards/big-image-info-text.component';

/** Tells a member who hides their name, once per device, that they can only read a chat. */
@Component({
  selector: 'privacy-warning-modal',
  imports: [BigIconTextCardComponent, BigImageInfoTextComponent, CustomColorButtonComponent, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="notice">
        <big-image-info-text
          iconClass="far fa-exclamation-circle"
          [iconColor]="BigImageIconColor.BLUE"
          [titleText]="'see_coach_messages' | translate"
          [subtitleText]="'no_messages_no_writing' | translate"
        />
        <custom-color-button
          iconClass="fal fa-chevron-right"
          [background]="ButtonBackground.TRANSPARENT"
          [iconAlignment]="IconAlignment.RIGHT"
          [text]="'understood_continue' | translate"
          (buttonClick)="modalElement.dismiss()"
        />
        <big-icon-text-card
          buttonIconClass="far fa-sliders-simple"
          [buttonText]="'change_privacy_settings' | translate"
          [primaryText]="'chat_privacy_warning' | translate"
          (buttonClick)="changePrivacySettings()"
        />
      </div>
    </ion-content>
  `,
  styleUrl: './notice.css',
})
export class PrivacyWarningModal {
  private readonly routingService = inject(RoutingService);

  protected readonly modalElement = inject(IonModalToken);
  protected readonly BigImageIconColor = BigImageIconColor;
  protected readonly ButtonBackground = ButtonBackground;
  protected readonly IconAlignment = IconAlignment;

  constructor() {
    inject(LocalStorageService).setStringifyStorageData(StorageKey.PRIVACY_WARNING_SHOWN, true);
  }

  protected async changePrivacySettings(): Promise<void> {
    await this.modalElement.dismiss();
    this.routingService.goToPrivacySettings();
  }
}
