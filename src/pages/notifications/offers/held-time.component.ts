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
      width: min(13rlh, 60vw);
    }

    /* The texts grow with the ring. */
    .label {
      color: var(--color-text-muted);
      font-size: clamp(0.75rem, 7.7cqi * var(--unzoom), 1rem);
      line-height: var(--line-tight);
    }

    /* The font's figures differ in width: the time keeps its place. */
    .time {
      width: 2.5lh;
      color: var(--color-primary);
      font-size: calc(23cqi * var(--unzoom));
      font-weight: var(--weight-bold);
      line-height: 1.1;
      white-space: nowrap;
    }

    .long {
      width: 3.8lh;
      font-size: calc(17cqi * var(--unzoom));
    }

    @media (max-height: 699px) {
      :host {
        width: min(10rlh, 50vw);
      }
    }
  `,
})
export class HeldTimeComponent {
  readonly label = input.required<string>();
  readonly secondsLeft = input.required<number>();
  readonly maxSeconds = input.required<number>();
}
