import { Component } from '@angular/core';

/** Grey lines in the shape of the rows to come. */
@Component({
  selector: 'session-skeleton',
  template: `
    @for (width of widths; track $index) {
      <div>
        <i></i>
        <i [style.width.%]="width"></i>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    div {
      display: flex;
      align-items: center;
      gap: var(--space-4);
      min-height: 68px;
      padding-inline: var(--space-4);
      border-block-end: 1px solid var(--color-border);

      i:first-child {
        width: 2.75rem;
      }
    }
  `,
  host: { class: 'panel' },
})
export class SessionSkeletonComponent {
  protected readonly widths = [45, 34, 52, 39, 30, 48, 36, 42];
}
