import { Component, input } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** How long a place is still held, as a ring that runs full. */
@Component({
  selector: 'held-time',
  imports: [SharedComponentsModule],
  template: `
    <time-circle [currentMilliSeconds]="secondsLeft() * 1000" [durationInMilliSeconds]="maxSeconds() * 1000">
      <span class="label">{{ label().toLowerCase() }}</span>
      <span class="time" role="timer" [class.long]="secondsLeft() >= 3600">{{ secondsLeft() | getHoursMinutesSeconds }}</span>
    </time-circle>
  `,
  styles: `
    :host {
      --circle-line: 5;
      --circle-track: var(--color-surface);

      display: block;
      width: 13rem;
    }

    /* The texts grow with the ring. */
    .label {
      color: var(--color-text-muted);
      font-size: clamp(0.75rem, 7.7cqi, 1rem);
      line-height: var(--line-tight);
    }

    /* The font's figures differ in width: the time keeps its place. */
    .time {
      width: 2.75em;
      color: var(--color-primary);
      font-size: 23cqi;
      font-weight: var(--weight-bold);
      line-height: 1.1;
      white-space: nowrap;
    }

    .long {
      width: 4.2em;
      font-size: 17cqi;
    }

    @media (max-height: 699px) {
      :host {
        width: 10rem;
      }
    }
  `,
})
export class HeldTimeComponent {
  readonly label = input.required<string>();
  readonly secondsLeft = input.required<number>();
  readonly maxSeconds = input.required<number>();
}
