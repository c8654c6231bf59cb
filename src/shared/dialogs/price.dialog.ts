import { Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { PricePipe } from '@app/shared/pipes/money/price.pipe';
import type { PriceItem } from '@app/core/utilities/price-item';

/** Closes with the payment option of the chosen price. */
@Component({
  selector: 'price-dialog',
  imports: [PricePipe],
  template: `
    @for (item of priceItems; track item.mode) {
      <button type="button" class="price" (click)="dialogRef.close(item.mode)">
        <span>{{ item.text }}</span>
        <strong>{{ item.price | price }}</strong>
      </button>
    }
  `,
  styleUrl: './question.dialog.css',
})
export class PriceDialog {
  protected readonly priceItems = inject<PriceItem[]>(MAT_DIALOG_DATA);
  protected readonly dialogRef = inject(MatDialogRef);
}
