import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import type { BackgroundColorClass } from '@app/models/common/enumerations';

@Component({
  selector: 'fixed-button',
  imports: [IonRippleEffect],
  template: `
    <button type="button" class="ion-activatable" [class]="classColor()" [attr.aria-label]="label()" (click)="buttonClick.emit()">
      <i [class]="iconClass()" aria-hidden="true"></i>
      <ion-ripple-effect type="unbounded" />
    </button>
  `,
  styleUrl: './fixed-button.component.css',
})
export class FixedButtonComponent {
  readonly iconClass = input('');
  readonly classColor = input<BackgroundColorClass>('secondary-custom-color__background');
  /** What a screen reader says. */
  readonly label = input<string>();

  readonly buttonClick = output();
}
