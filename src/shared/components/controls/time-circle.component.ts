import { Component, computed, input } from '@angular/core';

/** The arc moves in steps that are smaller than a pixel, and no more often than that. */
const STEPS = 2000;

/** A ring that fills clockwise as its time runs out. What the host puts inside stands in the middle. */
@Component({
  selector: 'time-circle',
  template: `
    <svg viewBox="0 0 100 100" aria-hidden="true">
      <circle class="track" cx="50" cy="50" r="47.5" />
      <circle class="arc" cx="50" cy="50" r="47.5" pathLength="1" [style.stroke-dashoffset]="1 - gone()" />
    </svg>
    <div class="content"><ng-content /></div>
  `,
  styleUrl: './time-circle.component.css',
})
export class TimeCircleComponent {
  readonly durationInMilliSeconds = input(0);
  /** The time left. */
  readonly currentMilliSeconds = input(0);

  protected readonly gone = computed(() => {
    const left = this.currentMilliSeconds() / (this.durationInMilliSeconds() || 1);
    return Math.round(STEPS * Math.min(Math.max(1 - left, 0), 1)) / STEPS;
  });
}
