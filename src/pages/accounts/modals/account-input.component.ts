import { Component, input, model, signal, viewChild } from '@angular/core';
import { LabelPlacementPipe } from '@app/shared/forms/label-placement.pipe';
import { PasswordIconPipe } from '@app/shared/pipes/texts/password-icon.pipe';
import { PasswordInputTypePipe } from '@app/shared/pipes/texts/password-input-type.pipe';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';

/** A field of the account modals: a user name, an e-mail address or a password. */
@Component({
  selector: 'account-input',
  imports: [IonInput, LabelPlacementPipe, PasswordIconPipe, PasswordInputTypePipe, TranslatePipe],
  template: `
    <div class="form__row">
      <ion-input
        fill="solid"
        mode="md"
        [autocomplete]="autocomplete()"
        [class]="errorText() ? 'ion-invalid ng-invalid ion-touched ng-touched' : ''"
        [errorText]="errorText() || undefined"
        [inputmode]="inputmode()"
        [labelPlacement]="labelKey() | translate | labelPlacement"
        [type]="isPassword() ? (showPassword() | passwordInputType) : 'text'"
        [value]="value()"
        (ionInput)="value.set($event.detail.value ?? '')"
      >
        <span slot="label">{{ labelKey() | translate }}</span>
        @if (isPassword() && canShowPassword()) {
          <span slot="end">
            <button
              type="button"
              class="icon__button"
              [attr.aria-label]="'show_password' | translate"
              [attr.aria-pressed]="showPassword()"
              (click)="showPassword.set(!showPassword())"
            >
              <i aria-hidden="true" [class]="showPassword() | passwordIcon"></i>
            </button>
          </span>
        }
      </ion-input>
    </div>
  `,
  styleUrl: '../../../shared/forms/form-row.css',
})
export class AccountInputComponent {
  readonly labelKey = input.required<string>();
  readonly value = model('');
  readonly autocomplete = input<'current-password' | 'email' | 'username'>('username');
  readonly inputmode = input<'email' | 'text'>('text');
  readonly isPassword = input(false);
  readonly canShowPassword = input(true);
  /** Ionic shows it by the `ion-` classes, to which it copies the `ng-` classes on blur. */
  readonly errorText = input('');

  private readonly field = viewChild.required(IonInput);

  protected readonly showPassword = signal(false);

  async focus(): Promise<void> {
    // Ionic renders the native input later than the component.
    (await this.field().getInputElement()).focus();
  }
}
