import { Component, computed, input, model } from '@angular/core';
import type { ButtonBackground } from '../buttons/button-background';
import type { FilterTextRowValue } from './filter-text-row-value';
import { FilterTextRowPipe } from './filter-text-row.pipe';

const SHORT_LENGTH = 3;

const backgroundClasses: Partial<Record<ButtonBackground, string>> = {
  white: 'white__background',
  blue: 'blue__background',
  transparent: 'transparent__background',
};

/** The heading of a long section. Its host shows all rows or the first three, as the value says. */
@Component({
  selector: 'filter-text-row',
  imports: [FilterTextRowPipe],
  template: `
    <div [class]="classes()">
      <h2>{{ text() }}</h2>
      @if (showAmount()) {
        <span class="amount">{{ rowAmount() }}</span>
      }
      @if (filterValue() !== 'dont_show' && rowAmount() > SHORT_LENGTH) {
        <button type="button" (click)="switch()">{{ filterValue() | filterTextRow: rowAmount() }}</button>
      }
    </div>
  `,
  styleUrl: './filter-text-row.component.css',
})
export class FilterTextRowComponent {
  readonly text = input<string | null>('');
  readonly rowAmount = input(0);
  readonly showAmount = input(false);
  readonly filterValue = model<FilterTextRowValue>('show_last_3');
  readonly headerBackgroundColor = input<ButtonBackground>('blue');
  readonly hideStickyPosition = input(false);
  protected readonly SHORT_LENGTH = SHORT_LENGTH;
  protected readonly classes = computed(() =>
    ['container', this.hideStickyPosition() && 'hide-sticky__position', backgroundClasses[this.headerBackgroundColor()]]
      .filter(Boolean)
      .join(' '),
  );

  protected switch(): void {
    this.filterValue.set(this.filterValue() === 'show_all' ? 'show_last_3' : 'show_all');
  }
}
