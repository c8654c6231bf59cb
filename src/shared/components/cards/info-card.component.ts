import { Component, input } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import type { InfoCardItem } from './info-card-item';

/** A summary of fixed size, for rows that scroll sideways; its tap is the element's own click. */
@Component({
  selector: 'info-card',
  imports: [IonRippleEffect],
  templateUrl: './info-card.component.html',
  styleUrls: ['./card.css', './info-card.component.css'],
})
export class InfoCardComponent {
  readonly cardItem = input.required<InfoCardItem>();
}
