import { Component, input } from '@angular/core';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';

/** A person in a list: the lines under the name take `[note]`, all else stands at the end. */
@Component({
  selector: 'player-row',
  imports: [CustomImgComponent],
  template: `
    <custom-img [link]="avatar()" />
    <div class="texts">
      <p class="name">{{ name() }}</p>
      <ng-content select="[note]" />
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: flex-end;
      gap: 0 var(--space-3);
      min-height: 64px;
      border-block-end: 1px solid var(--color-border);
    }

    .texts {
      flex: 1 1 min-content;
      min-width: 0;
      color: var(--color-text-muted);
      font-size: var(--text-sm);
      line-height: var(--line-tight);
      overflow-wrap: break-word;
    }

    .name {
      color: var(--color-text);
      font-size: var(--text-md);
      font-weight: var(--weight-medium);
    }
  `,
})
export class PlayerRowComponent {
  readonly name = input.required<string>();
  /** None for a guest. */
  readonly avatar = input<string>();
}
