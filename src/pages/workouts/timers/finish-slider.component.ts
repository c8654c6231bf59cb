import { Component, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

const END = 100;

/** Ends a workout with one move of a thumb that is in no state to aim. A tap beside the knob does nothing. */
@Component({
  selector: 'finish-slider',
  imports: [TranslatePipe],
  template: `
    <!-- On iOS a drag from the screen's edge would else go back. -->
    <label [style.--value]="value()" (touchstart)="$event.stopPropagation()">
      <span>{{ 'finish' | translate }}</span>
      <input #slider type="range" min="0" value="0" [max]="END" (input)="move(slider.valueAsNumber)" />
      <i class="far fa-arrow-right" aria-hidden="true"></i>
    </label>
  `,
  styleUrl: './finish-slider.component.css',
})
export class FinishSliderComponent {
  readonly finished = output();

  protected readonly END = END;
  protected readonly value = signal(0);

  protected move(value: number): void {
    this.value.set(value);
    if (value === END) this.finished.emit();
  }
}
