import { Component, input } from '@angular/core';

/** Up to two facts side by side. */
@Component({
  selector: 'membership-info-row',
  template: `
    <dl>
      @if (showFirstColumn()) {
        <div>
          <dt>{{ firstColumnLabel() }}</dt>
          <dd>{{ firstColumnText() }}</dd>
        </div>
      }
      @if (showSecondColumn()) {
        <div>
          <dt>{{ secondColumnLabel() }}</dt>
          <dd>{{ secondColumnText() }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: var(--space-4);
      margin: 0;
    }

    dt {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }

    dd {
      margin: var(--space-1) 0 0;
      font-weight: var(--weight-medium);
      text-wrap: balance;
    }

    @container page (max-width: 17rlh) {
      dl {
        grid-template-columns: minmax(0, 1fr);
      }
    }
  `,
})
export class MembershipInfoRowComponent {
  readonly firstColumnLabel = input<string>('');
  readonly firstColumnText = input<string>('');
  readonly secondColumnLabel = input<string>('');
  readonly secondColumnText = input<string>('');
  readonly showFirstColumn = input(true);
  readonly showSecondColumn = input(true);
}
