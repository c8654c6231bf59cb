import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import type { IconButtonColor } from './icon-button-color';

@Component({
  selector: 'icon-button',
  imports: [IonRippleEffect],
  template: `
    <button
      type="button"
      class="ion-activatable"
      [attr.aria-label]="label()"
      [attr.aria-pressed]="isPressed()"
      (click)="buttonClick.emit($event)"
    >
      <i
        [class]="iconClass()"
        [class.blue__color]="classColor() === 'blue'"
        [class.opacity__i]="hasOpacity()"
        aria-hidden="true"
      ></i>
      <ion-ripple-effect type="unbounded" />
    </button>
  `,
  styleUrl: './icon-button.component.css',
})
export class IconButtonComponent {
  readonly iconClass = input('');
  readonly classColor = input<IconButtonColor>('gray');
  readonly hasOpacity = input(false);
  /** What a screen reader says. */
  readonly label = input<string>();
  /** Whether it is the chosen one, where it is one of several to choose from. */
  readonly isPressed = input<boolean>();

  readonly buttonClick = output<Event>();
}
