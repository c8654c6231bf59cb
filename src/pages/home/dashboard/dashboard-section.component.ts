/*
 * Puts a tappable heading above whatever content the parent projects into it. The button sits
 * inside the `h2`, so the text stays a heading for screen readers and can be reached by keyboard.
 * A tap only emits `titleClick`; where it leads is up to the parent.
 */
import { Component, input, output } from '@angular/core';

/** A title that leads on, and what the dashboard shows of the matter. */
@Component({
  selector: 'dashboard-section',
  template: `
    <h2>
      <button type="button" (click)="titleClick.emit()">
        {{ titleText() }}
        <i class="far fa-chevron-right" aria-hidden="true"></i>
      </button>
    </h2>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      display: inline-flex;
      align-items: center;
      gap: var(--space-2);
      min-height: var(--tap-size);
      padding: 0 var(--space-4);
      border: 0;
      background: none;
      color: var(--color-primary);
      font: inherit;
      cursor: pointer;
    }

    i {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }
  `,
})
export class DashboardSectionComponent {
  /**
   * Shown as given: no translation takes place here.
   */
  readonly titleText = input.required<string>();

  readonly titleClick = output();
}
