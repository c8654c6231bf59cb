import { Component, computed, effect, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { DeviceApp } from '@app/core/device/device-app';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomSpinnerComponent } from '@app/shared/components/controls/custom-spinner.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { FormService } from '@app/shared/forms/form.service';
import { SendEmailConfirmationCase } from '@app/use-cases/accounts/send-email-confirmation.case';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { AccountInputComponent } from './account-input.component';

export type VerifyEmailSection = 'initial' | 'enter_email' | 'verify_pending' | 'confirm';

/** Gets the member's e-mail address confirmed. Closes by itself when the member returns to the app after confirming it. */
@Component({
  selector: 'verify-email-modal',
  imports: [
    AccountInputComponent,
    CustomColorButtonComponent,
    CustomSpinnerComponent,
    IonContent,
    ModalHeaderComponent,
    TranslatePipe,
  ],
  templateUrl: './verify-email.modal.html',
  styleUrl: './account-modal.css',
})
export class VerifyEmailModal {
  private readonly changeService = inject(ChangeService);
  private readonly formService = inject(FormService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalElement = inject(IonModalToken);
  private readonly sendEmailConfirmationCase = inject(SendEmailConfirmationCase);
  private readonly toasterService = inject(ToasterService);

  private readonly emailInput = viewChild(AccountInputComponent);
  protected readonly appName = inject(UtilitiesService).getGenericApplicationName() || ApplicationService.getCenterName();
  protected readonly member = this.loggedSessionService.member;
  protected readonly currentSection = signal<VerifyEmailSection>(
    this.member()?.email && !this.member()?.hasConfirmedEmail ? 'verify_pending' : 'initial',
  );
  protected readonly isBusy = signal(false);
  protected readonly email = signal('');
  protected readonly titleKey = computed(() =>
    ['initial', 'enter_email'].includes(this.currentSection()) ? 'enter_your_email' : 'validate_your_email',
  );

  protected readonly showConfirmAndSendEmail = action(async (email?: string) => {
    if (this.changeService.tell(await this.sendEmailConfirmationCase.execute(email))) this.currentSection.set('confirm');
  }, this.isBusy);

  private readonly checkConfirmation = action(async () => {
    await this.loggedSessionService.reloadUserDetailsData();
    if (this.member()?.hasConfirmedEmail) await this.modalElement.dismiss(true);
  }, this.isBusy);

  constructor() {
    effect(() => void this.emailInput()?.focus());
    inject(DeviceApp)
      .resumed.pipe(
        filter(() => this.currentSection() === 'confirm'),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.checkConfirmation());
  }

  protected enterEmail(): void {
    this.email.set('');
    this.currentSection.set('enter_email');
  }

  protected async saveEmail(): Promise<void> {
    const email = this.email().trim();
    if (new FormControl(email, this.formService.generateEmailValidators(true)).valid) {
      await this.showConfirmAndSendEmail(email);
    } else {
      this.toasterService.showErrorMessage(email ? 'error_codes.create_user.11' : 'error_codes.create_user.6');
    }
  }
}
