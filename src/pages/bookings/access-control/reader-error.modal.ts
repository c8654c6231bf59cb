import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { UsersService } from '@app/services/users/users.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { TranslateWithReplacePipe } from '@app/shared/pipes/texts/translate-with-replace.pipe';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { ReaderErrorButtonTextPipe } from './reader-error-button-text.pipe';
import { ReaderErrorCode } from './reader-error-code';

/** Says why a reader has not let the member in, and leads on where the member can mend it. */
@Component({
  selector: 'reader-error-modal',
  imports: [
    BigImageInfoTextComponent,
    CustomColorButtonComponent,
    IonContent,
    ReaderErrorButtonTextPipe,
    TranslatePipe,
    TranslateWithReplacePipe,
  ],
  template: `
    <ion-content>
      <div class="notice" role="alert">
        <big-image-info-text
          iconClass="fal fa-seal-exclamation"
          [extraText]="'contact_center_and_ask_help' | translateWithReplace: ['%application_name%'] : [appName()]"
          [subtitleText]="'open_reader_error.' + error() | translate"
          [titleText]="'oops' | translate"
        />
        <custom-color-button
          background="secondary_custom_color"
          [iconClass]="buttonIcon()"
          [text]="error() | buttonText"
          (buttonClick)="goOn()"
        />
      </div>
    </ion-content>
  `,
  styleUrl: '../../../shared/modals/notices/notice.css',
})
export class ReaderErrorModal {
  readonly error = input.required<number>();

  private readonly modalElement = inject(IonModalToken);
  private readonly routingService = inject(RoutingService);
  private readonly usersService = inject(UsersService);
  private readonly appData = toSignal(inject(ApplicationService).getApplicationData());
  protected readonly appName = computed(() => this.appData()?.name ?? '');
  protected readonly buttonIcon = computed(() => (this.error() === ReaderErrorCode.QR_EXPIRED ? 'fal fa-qrcode' : ''));

  protected async goOn(): Promise<void> {
    await this.modalElement.dismiss();
    if (this.error() === ReaderErrorCode.QR_EXPIRED) void this.usersService.openUserQRModal();
    if (this.error() === ReaderErrorCode.SIGN_DOCUMENTS_PENDING) this.routingService.goToDocuments();
  }
}
