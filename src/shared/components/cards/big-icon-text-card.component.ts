import { Component, input, output } from '@angular/core';
import type { ButtonBackground } from '../buttons/button-background';
import { CustomColorButtonComponent } from '../buttons/custom-color-button.component';

/** A tip with one thing to do about it. */
@Component({
  selector: 'big-icon-text-card',
  imports: [CustomColorButtonComponent],
  template: `
    <div class="card">
      <div class="tip">
        <i class="fal fa-lightbulb-on" aria-hidden="true"></i>
        <div>
          <p>{{ primaryText() }}</p>
          @if (secondaryText()) {
            <p class="secondary">{{ secondaryText() }}</p>
          }
        </div>
      </div>
      <custom-color-button
        [background]="buttonBackground()"
        [iconClass]="buttonIconClass()"
        [text]="buttonText()"
        (buttonClick)="buttonClick.emit()"
      />
    </div>
  `,
  styleUrls: ['./card.css', './big-icon-text-card.component.css'],
})
export class BigIconTextCardComponent {
  readonly primaryText = input<string | null>('');
  readonly secondaryText = input<string | null>('');
  readonly buttonIconClass = input('');
  readonly buttonText = input<string | null>('');
  readonly buttonBackground = input<ButtonBackground>('grey');

  readonly buttonClick = output();
}
