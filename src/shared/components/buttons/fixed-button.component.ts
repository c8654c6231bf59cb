import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import type { BackgroundColorClass } from '@app/models/common/enumerations';

/** Round with its icon alone, wide with a text. */
@Component({
  selector: 'fixed-button',
  imports: [IonRippleEffect],
  template: `
    <button
      type="button"
      class="ion-activatable"
      [class]="classColor()"
      [class.wide]="text()"
      [attr.aria-label]="text() ? null : label()"
      [disabled]="disabled()"
      (click)="buttonClick.emit()"
    >
      <i [class]="iconClass()" aria-hidden="true"></i>
      {{ text() }}
      <ion-ripple-effect />
    </button>
  `,
  styleUrl: './fixed-button.component.css',
})
export class FixedButtonComponent {
  readonly iconClass = input('');
  readonly classColor = input<BackgroundColorClass>('secondary-custom-color__background');
  readonly text = input<string | null>('');
  /** What a screen reader says of a round one. */
  readonly label = input<string>();
  readonly disabled = input(false);

  readonly buttonClick = output();
}
