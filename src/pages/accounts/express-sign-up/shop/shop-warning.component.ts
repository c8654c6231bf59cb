import { Component, input, output } from '@angular/core';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { TranslatePipe } from '@ngx-translate/core';

/** Asks who leaves the shop without having bought. */
@Component({
  selector: 'shop-warning',
  imports: [CustomColorButtonComponent, TranslatePipe],
  template: `
    <h1>{{ 'forgotten_something' | translate }}</h1>
    @if (!isTried()) {
      <p>
        {{ 'product_not_bought' | translate: { product_name: itemName() } }}
        {{ 'there_is_still_time' | translate }}
      </p>
    }
    <p class="question">{{ 'what_to_do' | translate }}</p>
    <custom-color-button
      background="secondary_custom_color"
      width="full"
      [text]="'go_back_and_buy' | translate: { product_name: itemName() }"
      (buttonClick)="purchaseFinished.emit(false)"
    />
    @if (!hasBought()) {
      <custom-color-button
        background="transparent"
        height="small"
        [text]="'leave_without_buying' | translate"
        (buttonClick)="purchaseFinished.emit(true)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
      padding-block-start: var(--space-8);
      overflow-wrap: break-word;
      text-align: center;
    }

    h1 {
      color: var(--color-primary);
    }

    .question {
      margin-block-end: var(--space-4);
      font-size: var(--text-lg);
      font-weight: var(--weight-medium);
    }
  `,
})
export class ShopWarningComponent {
  readonly itemName = input.required<string>();
  /** Nobody knows whether it was bought. */
  readonly isTried = input(false);
  /** Then its host offers to finish. */
  readonly hasBought = input(false);

  /** True to leave without buying, false to go back to the item. */
  readonly purchaseFinished = output<boolean>();
}
