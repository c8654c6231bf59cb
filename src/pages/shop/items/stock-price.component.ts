/*
 * Shows a quantity between a minus and a plus button, with the unit price multiplied by it. The
 * quantity belongs to the parent through a two-way model, so each tap reaches it.
 */
import { Component, input, model } from '@angular/core';
import { PricePipe } from '@app/shared/pipes/money/price.pipe';
import { TranslatePipe } from '@ngx-translate/core';

/** How many of a thing, and what they cost together. */
@Component({
  selector: 'stock-price',
  imports: [PricePipe, TranslatePipe],
  template: `
    <span class="label">{{ 'quantity' | translate }}</span>
    <button type="button" [attr.aria-label]="'one_less' | translate" [disabled]="quantity() <= 1" (click)="add(-1)">
      <i class="far fa-minus" aria-hidden="true"></i>
    </button>
    <span class="quantity" aria-live="polite">{{ quantity() }}</span>
    <button type="button" [attr.aria-label]="'one_more' | translate" (click)="add(1)">
      <i class="far fa-plus" aria-hidden="true"></i>
    </button>
    <strong>{{ unitPrice() * quantity() | price: true }}</strong>
  `,
  styleUrl: './stock-price.component.css',
})
export class StockPriceComponent {
  readonly unitPrice = input.required<number>();
  /**
   * There is no upper bound here: the parent compares the quantity with its stock or limit and
   * disables its own button.
   */
  readonly quantity = model.required<number>();

  protected add(difference: number): void {
    // Never goes below one: from 1, a difference of -1 gives max(1, 0) = 1.
    this.quantity.update((quantity) => Math.max(1, quantity + difference));
  }
}
