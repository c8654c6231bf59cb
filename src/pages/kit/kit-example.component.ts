import { Component, input } from '@angular/core';

/** A titled box of the gallery. */
@Component({
  selector: 'kit-example',
  template: `
    <h3>{{ name() }}</h3>
    <div class="box" [class.inline]="inline()" [class.edge]="edge()"><ng-content /></div>
  `,
  styles: `
    :host {
      display: block;
      padding: var(--space-3) var(--space-4);
    }

    h3 {
      margin-block-end: var(--space-3);
      color: var(--color-text-muted);
      font-size: var(--text-sm);
      font-weight: var(--weight-medium);
    }

    .box {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    .inline {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
    }

    .edge {
      gap: 0;
      margin-inline: calc(-1 * var(--space-4));
    }
  `,
})
export class KitExampleComponent {
  readonly name = input.required<string>();
  /** Side by side. */
  readonly inline = input(false);
  /** From edge to edge, without gaps. */
  readonly edge = input(false);
}
