import { Component, input } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';

@Component({
  selector: 'title-row',
  imports: [IonRippleEffect],
  template: `
    <h2>{{ text() }}</h2>
    @if (showArrow()) {
      <i class="far fa-chevron-right" aria-hidden="true"></i>
      <button type="button" class="tap ion-activatable" [attr.aria-label]="text()"><ion-ripple-effect /></button>
    }
  `,
  styleUrls: ['./tap.css', './title-row.component.css'],
})
export class TitleRowComponent {
  readonly text = input<string | null>('');
  readonly showArrow = input(false);
}
