import { Component, computed, inject, signal } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { GenerateNewPasswordCase } from '@app/use-cases/accounts/generate-new-password.case';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { AccountInputComponent } from './account-input.component';
import { actionWithLoader } from './modal-actions';

const MIN_LENGTH = 4;

@Component({
  selector: 'password-modal',
  imports: [AccountInputComponent, CustomColorButtonComponent, IonContent, ModalHeaderComponent, TranslatePipe],
  template: `
    <modal-header />
    <ion-content>
      <form (submit)="$event.preventDefault(); generatePassword()">
        <h1>{{ 'lostPassword' | translate }}</h1>
        <p>{{ 'credentials_to_recover_password' | translate }}</p>
        <account-input labelKey="usernameOrEmail" [(value)]="usernameOrEmail" />
        <custom-color-button
          background="secondary_custom_color"
          [disabled]="!isInfoCorrect()"
          [isSubmitButton]="true"
          [text]="'sendVerificationEmail' | translate"
          width="full"
        />
      </form>
    </ion-content>
  `,
  styleUrl: './account-modal.css',
})
export class LostPasswordModal {
  private readonly dialogService = inject(DialogService);
  private readonly generateNewPasswordCase = inject(GenerateNewPasswordCase);
  private readonly modalElement = inject(IonModalToken);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  protected readonly usernameOrEmail = signal('');
  protected readonly isInfoCorrect = computed(() => this.usernameOrEmail().length >= MIN_LENGTH);

  private readonly requestPassword = actionWithLoader(() => this.generateNewPasswordCase.execute(this.usernameOrEmail()));

  protected async generatePassword(): Promise<void> {
    const isAnswered = await this.requestPassword();
    // A second tap meanwhile does nothing.
    if (isAnswered === undefined) return;
    if (!isAnswered) {
      this.toasterService.showInfoMessage('repeat_is_safe');
      return;
    }
    await this.dialogService.showMessage(this.translateService.instant('success.recover.0'), 'help');
    await this.modalElement.dismiss();
  }
}
