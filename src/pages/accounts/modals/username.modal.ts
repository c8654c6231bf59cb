import { Component, computed, inject, model } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { ChangeUsernameCase } from '@app/use-cases/accounts/change-username.case';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountInputComponent } from './account-input.component';
import { savingAction } from './modal-actions';

@Component({
  selector: 'username-modal',
  imports: [AccountInputComponent, CustomColorButtonComponent, IonContent, ModalHeaderComponent, TranslatePipe],
  template: `
    <modal-header />
    <ion-content>
      <form (submit)="$event.preventDefault(); saveUsername()">
        <h1>{{ 'changeUsername' | translate }}</h1>
        <account-input labelKey="username" [errorText]="saveUsername.refusalOf('username')" [(value)]="username" />
        <custom-color-button
          background="secondary_custom_color"
          [disabled]="!isNewName() || saveUsername.isRunning()"
          [isSubmitButton]="true"
          [text]="'saveUsername' | translate"
          width="full"
        />
      </form>
    </ion-content>
  `,
  styleUrl: './account-modal.css',
})
export class UsernameModal {
  readonly username = model('');

  private readonly changeUsernameCase = inject(ChangeUsernameCase);
  private readonly currentUsername = inject(LoggedSessionService).getMyParentAccountUsername();
  protected readonly isNewName = computed(() => {
    const name = this.username().trim().toLowerCase();
    return name !== '' && name !== this.currentUsername.toLowerCase();
  });

  private sent = '';
  private readonly saved = () => this.changeUsernameCase.look(this.sent);
  protected readonly saveUsername = savingAction(
    this.username,
    (username) => this.changeUsernameCase.execute((this.sent = username)),
    this.saved,
    (hasName) => this.changeUsernameCase.found(hasName, this.sent),
  );
}
