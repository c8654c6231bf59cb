import { Component, input, model, signal, viewChild } from '@angular/core';
import { PasswordIconPipe } from '@app/shared/pipes/texts/password-icon.pipe';
import { PasswordInputTypePipe } from '@app/shared/pipes/texts/password-input-type.pipe';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';

/** A line of the account modals: a name, an address or a password. */
@Component({
  selector: 'account-input',
  imports: [IonInput, PasswordIconPipe, PasswordInputTypePipe, TranslatePipe],
  template: `
    <div class="form__row transparent__background full-border">
      <ion-input
        fill="outline"
        labelPlacement="floating"
        mode="md"
        [autocomplete]="autocomplete()"
        [inputmode]="inputmode()"
        [label]="labelKey() | translate"
        [type]="isPassword() ? (showPassword() | passwordInputType) : 'text'"
        [value]="value()"
        (ionInput)="value.set($event.detail.value ?? '')"
      >
        @if (isPassword() && canShowPassword()) {
          <button
            slot="end"
            type="button"
            class="icon__button"
            [attr.aria-label]="'show_password' | translate"
            [attr.aria-pressed]="showPassword()"
            (click)="showPassword.set(!showPassword())"
          >
            <i aria-hidden="true" [class]="showPassword() | passwordIcon"></i>
          </button>
        }
      </ion-input>
    </div>
  `,
  styleUrl: '../../../shared/forms/form-row.css',
  styles: 'ion-input { --background: var(--color-surface); }',
})
export class AccountInputComponent {
  readonly labelKey = input.required<string>();
  readonly value = model('');
  readonly autocomplete = input<'current-password' | 'email' | 'username'>('username');
  readonly inputmode = input<'email' | 'text'>('text');
  readonly isPassword = input(false);
  readonly canShowPassword = input(true);

  private readonly field = viewChild.required(IonInput);

  protected readonly showPassword = signal(false);

  async focus(): Promise<void> {
    // The kit draws the field itself a moment after its part.
    (await this.field().getInputElement()).focus();
  }
}
