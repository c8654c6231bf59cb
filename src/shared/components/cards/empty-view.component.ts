import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Nothing here yet. Its content is the next step, as a button. */
@Component({
  selector: 'empty-view',
  imports: [TranslatePipe],
  template: `
    <p class="small">{{ 'it_is_empty' | translate }}</p>
    <p class="text">{{ text() }}</p>
    @if (iconName()) {
      <i class="fas" [class]="iconName()" aria-hidden="true"></i>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--space-2);
      padding: var(--space-12) var(--space-6);
      color: var(--color-text-muted);
      text-align: center;
    }

    .small {
      font-size: var(--text-sm);
    }

    .text {
      font-size: var(--text-xl);
      font-weight: var(--weight-bold);
      line-height: var(--line-tight);
    }

    i {
      margin-block-start: var(--space-6);
      color: var(--color-tint-strong);
      font-size: 80px;
    }
  `,
})
export class EmptyViewComponent {
  readonly text = input<string | null>('');
  readonly iconName = input<string | null>('');
}
