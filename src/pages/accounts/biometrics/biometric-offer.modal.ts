import { Component, inject } from '@angular/core';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { BiometricError, BiometricsService } from '@app/services/sign-in/biometrics.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { BiometricButtonComponent } from './biometric-button.component';

/** Offers to save the credentials for the next sign-in, after the device has checked the member's identity. */
@Component({
  selector: 'biometric-offer-modal',
  imports: [BiometricButtonComponent, CustomColorButtonComponent, IonContent, ModalHeaderComponent, TranslatePipe],
  template: `
    <modal-header />
    <ion-content>
      <div class="offer">
        <h1>{{ 'add_biometric_auth' | translate }}</h1>
        <p>{{ 'biometric_auth_text' | translate }}</p>
        <biometric-button [customBiometricClick]="true" backgroundColor="secondary" (customClick)="biometricAuth()" />
        <custom-color-button
          [text]="'do_it_later' | translate"
          background="transparent"
          width="full"
          (buttonClick)="modalElement.dismiss()"
        />
      </div>
    </ion-content>
  `,
  styleUrl: './biometric-offer.modal.css',
})
export class BiometricOfferModal {
  private readonly biometricsService = inject(BiometricsService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly toasterService = inject(ToasterService);

  protected readonly modalElement = inject(IonModalToken);

  protected async biometricAuth(): Promise<void> {
    if ((await this.biometricsService.verifyIdentity()) !== BiometricError.NO_ERROR) return;
    const credentials = this.loggedSessionService.getMyCredentialsFromCache();
    if (!credentials) return;
    try {
      await this.biometricsService.saveCredentials(credentials);
    } catch {
      this.toasterService.showErrorMessage();
      return;
    }
    this.toasterService.showSuccessMessage();
    await this.modalElement.dismiss();
  }
}
