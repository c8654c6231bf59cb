import { Component, input, output, signal } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { focusFieldOnOpen } from './focus-field-on-open';

/** Asks for a code. An empty one counts as an answer too. */
@Component({
  selector: 'code-form',
  imports: [CustomColorButtonComponent, IonInput],
  template: `
    <div class="form__row">
      <ion-input
        mode="md"
        fill="solid"
        labelPlacement="floating"
        autocapitalize="off"
        autocomplete="off"
        enterkeyhint="done"
        [label]="label()"
        (ionInput)="code.set($event.detail.value ?? '')"
        (keydown.enter)="submitted.emit(code())"
      />
    </div>
    <custom-color-button [text]="buttonText()" width="full" (buttonClick)="submitted.emit(code())" />
  `,
  styleUrl: '../forms/form-row.css',
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-6);
    }
  `,
})
export class CodeFormComponent {
  readonly label = input('');
  readonly buttonText = input('');

  readonly submitted = output<string>();
  protected readonly code = signal('');

  constructor() {
    focusFieldOnOpen();
  }
}
