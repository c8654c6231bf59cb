import { Component, input } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';

/** Its tap is the element's own click. */
@Component({
  selector: 'dashed-button',
  imports: [IonRippleEffect],
  template: `
    <button type="button" class="ion-activatable" [attr.aria-label]="label()">
      @if (text()) {
        <span>{{ text() }}</span>
      }
      <i [class]="icon()" [class.blue__i]="!text()" aria-hidden="true"></i>
      <ion-ripple-effect />
    </button>
  `,
  styleUrl: './dashed-button.component.css',
})
export class DashedButtonComponent {
  readonly icon = input('');
  readonly text = input<string | null>('');
  /** What a screen reader says, when there is no text. */
  readonly label = input<string>();
}
