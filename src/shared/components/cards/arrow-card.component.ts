import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { MoreThanOneHundredPipe } from '../../pipes/texts/more-than-one-hundred.pipe';

@Component({
  selector: 'arrow-card',
  imports: [IonRippleEffect, MoreThanOneHundredPipe],
  template: `
    <button type="button" class="card ion-activatable" (click)="cardClick.emit()">
      <span class="texts">
        <span class="title" [class.bold__p]="boldTitle()">{{ titleText() }}</span>
        @if (subTitleText()) {
          <span class="subtitle">{{ subTitleText() }}</span>
        }
      </span>
      @if (badgeValue(); as count) {
        <span class="badge">{{ count | moreThanOneHundred }}</span>
      }
      <i class="fal fa-chevron-right" aria-hidden="true"></i>
      <ion-ripple-effect />
    </button>
  `,
  styleUrls: ['./card.css', './arrow-card.component.css'],
})
export class ArrowCardComponent {
  readonly titleText = input<string | null>('');
  readonly subTitleText = input<string | null>('');
  readonly badgeValue = input<number | null>();
  readonly boldTitle = input(false);

  readonly cardClick = output();
}
