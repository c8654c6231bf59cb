import { Component, computed, input, model } from '@angular/core';
import { ButtonBackground } from '../buttons/button-background';
import { FilterTextRowValue } from './filter-text-row-value';
import { FilterTextRowPipe } from './filter-text-row.pipe';

const SHORT_LENGTH = 3;

const backgroundClasses: Partial<Record<ButtonBackground, string>> = {
  [ButtonBackground.WHITE]: 'white__background',
  [ButtonBackground.BLUE]: 'blue__background',
  [ButtonBackground.TRANSPARENT]: 'transparent__background',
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
      @if (filterValue() !== FilterTextRowValue.DONT_SHOW && rowAmount() > SHORT_LENGTH) {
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
  readonly filterValue = model<FilterTextRowValue>(FilterTextRowValue.SHOW_LAST_3);
  readonly headerBackgroundColor = input<ButtonBackground>(ButtonBackground.BLUE);
  readonly hideStickyPosition = input(false);

  protected readonly FilterTextRowValue = FilterTextRowValue;
  protected readonly SHORT_LENGTH = SHORT_LENGTH;
  protected readonly classes = computed(() =>
    ['container', this.hideStickyPosition() && 'hide-sticky__position', backgroundClasses[this.headerBackgroundColor()]]
      .filter(Boolean)
      .join(' '),
  );

  protected switch(): void {
    const { SHOW_ALL, SHOW_LAST_3 } = FilterTextRowValue;
    this.filterValue.set(this.filterValue() === SHOW_ALL ? SHOW_LAST_3 : SHOW_ALL);
  }
}
