import { Component, input } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';

/** A link to somewhere; its tap is the element's own click. */
@Component({
  selector: 'icon-card',
  imports: [IonRippleEffect],
  template: `
    <button type="button" class="card ion-activatable">
      @if (customIconClass()) {
        <span class="disc"><i [class]="customIconClass()" aria-hidden="true"></i></span>
      }
      @if (imageUrl()) {
        <span class="disc"><img alt="" [src]="imageUrl()" /></span>
      }
      <span class="text">{{ text() }}</span>
      <i class="fal fa-chevron-right" aria-hidden="true"></i>
      <ion-ripple-effect />
    </button>
  `,
  styleUrls: ['./card.css', './icon-card.component.css'],
})
export class IconCardComponent {
  readonly text = input<string | null>('');
  readonly customIconClass = input('');
  readonly imageUrl = input('');
}
