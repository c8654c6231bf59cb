import { Component, input, output } from '@angular/core';

export type TimerTextPosition = 'left' | 'right' | 'up';

/** A setting of a timer: its value in a box to tap, and its name beside it. */
@Component({
  selector: 'wod-timer-selector',
  template: `
    <span>{{ inputText() }}</span>
    <button
      type="button"
      [class.long]="inputValue().length > 6"
      [attr.aria-label]="inputText() + ' ' + inputValue()"
      (click)="inputClicked.emit()"
    >
      {{ inputValue() }}
    </button>
  `,
  styleUrl: './wod-timer-selector.component.css',
  host: { '[class]': 'textPosition()' },
})
export class WodTimerSelectorComponent {
  readonly inputValue = input('');
  readonly inputText = input('');
  readonly textPosition = input<TimerTextPosition>('left');

  readonly inputClicked = output();
}
