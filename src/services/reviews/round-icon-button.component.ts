import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';

export type RoundIconButtonColor = 'gray' | 'blue';

@Component({
  selector: 'round-icon-button',
  imports: [IonRippleEffect],
  template: `
    <button
      type="button"
      class="ion-activatable"
      [class.blue__color]="backgroundColor() === 'blue'"
      [attr.aria-label]="label()"
      [attr.aria-pressed]="backgroundColor() === 'blue'"
      (click)="buttonClick.emit()"
    >
      <i [class]="iconClass()" aria-hidden="true"></i>
      <ion-ripple-effect />
    </button>
  `,
  styles: `
    button {
      position: relative;
      display: grid;
      place-items: center;
      width: 64px;
      height: 64px;
      overflow: hidden;
      border: 0;
      border-radius: 50%;
      background: var(--color-tint);
      color: var(--color-primary-light);
      font-size: 28px;
      transition: background var(--duration);

      &.blue__color {
        background: var(--color-primary);
        color: var(--color-on-primary);
      }
    }
  `,
})
export class RoundIconButtonComponent {
  readonly iconClass = input('');
  readonly backgroundColor = input<RoundIconButtonColor>('gray');
  /** What a screen reader says. */
  readonly label = input<string>();

  readonly buttonClick = output();
}
