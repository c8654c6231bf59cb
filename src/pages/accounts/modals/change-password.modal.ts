import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { ChangePasswordCase } from '@app/use-cases/accounts/change-password.case';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountInputComponent } from './account-input.component';
import { AccountModalsService } from './account-modals.service';
import { savingAction } from './modal-actions';

@Component({
  selector: 'password-modal',
  imports: [AccountInputComponent, CustomColorButtonComponent, IonContent, ModalHeaderComponent, TranslatePipe],
  templateUrl: './change-password.modal.html',
  styleUrl: './account-modal.css',
})
export class ChangePasswordModal implements OnInit {
  readonly showCurrentPasswordInput = input(true);

  private readonly accountModalsService = inject(AccountModalsService);
  private readonly changePasswordCase = inject(ChangePasswordCase);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly myDetails = this.loggedSessionService.getMyDetails();
  protected readonly showDefaultPasswordText = this.myDetails.hasDefaultPassword && !this.myDetails.isTesklinkUser;
  protected readonly currentPassword = signal('');
  protected readonly newPassword = signal('');
  protected readonly repeatPassword = signal('');
  protected readonly disableSaveButton = computed(() => !this.currentPassword() || !this.newPassword() || !this.repeatPassword());

  private readonly passwords = computed(() => [this.newPassword(), this.currentPassword(), this.repeatPassword()] as const);
  private sent = '';
  private readonly saved = () => this.changePasswordCase.look(this.sent);
  protected readonly savePassword = savingAction(
    this.passwords,
    (passwords) => {
      [this.sent] = passwords;
      return this.changePasswordCase.execute(...passwords);
    },
    this.saved,
    (isAccepted) => this.changePasswordCase.found(isAccepted, this.sent),
  );

  ngOnInit(): void {
    if (this.showCurrentPasswordInput()) return;
    this.currentPassword.set(this.loggedSessionService.getMyCredentialsFromCache()?.password ?? '');
  }

  protected openResetPasswordModal(): void {
    void this.accountModalsService.openLostPasswordModal();
  }
}
