import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import type { CustomCardDto } from './custom-card-dto';

@Component({
  selector: 'custom-card',
  imports: [IonRippleEffect],
  templateUrl: './custom-card.component.html',
  styleUrls: ['./card.css', './custom-card.component.css'],
})
export class CustomCardComponent {
  readonly cardDto = input<CustomCardDto | null>();

  readonly cardClick = output();
}
