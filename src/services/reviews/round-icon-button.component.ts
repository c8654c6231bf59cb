import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';

export enum RoundIconButtonColor {
  GRAY = 0,
  BLUE = 1,
}

@Component({
  selector: 'round-icon-button',
  imports: [IonRippleEffect],
  template: `
    <button
      type="button"
      class="ion-activatable"
      [class.blue__color]="backgroundColor() === RoundIconButtonColor.BLUE"
      [attr.aria-label]="label()"
      [attr.aria-pressed]="backgroundColor() === RoundIconButtonColor.BLUE"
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
      width: 4rem;
      height: 4rem;
      overflow: hidden;
      border: 0;
      border-radius: 50%;
      background: var(--color-tint);
      color: var(--color-primary-light);
      font-size: 1.75rem;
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
  readonly backgroundColor = input<RoundIconButtonColor>(RoundIconButtonColor.GRAY);
  /** What a screen reader says. */
  readonly label = input<string>();

  readonly buttonClick = output();

  protected readonly RoundIconButtonColor = RoundIconButtonColor;
}
