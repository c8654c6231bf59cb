import { Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { PricePipe } from '../pipes/money/price.pipe';

/** What each guest pays. */
@Component({
  selector: 'guest-prices-dialog',
  imports: [CustomColorButtonComponent, MatDialogTitle, PricePipe, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'guest_prices' | translate }}</h2>
    <ul>
      @for (price of guestPrices; track $index) {
        <li>
          <span>{{ 'guest' | translate }} {{ $index + 1 }}</span>
          <strong>{{ price | price }}</strong>
        </li>
      }
    </ul>
    <custom-color-button [text]="'close' | translate" width="full" (buttonClick)="dialogRef.close()" />
  `,
  styleUrl: './dialog.css',
  styles: `
    ul {
      padding: 0;
      list-style: none;
    }

    li {
      display: flex;
      justify-content: space-between;
      gap: var(--space-4);
      padding: var(--space-3) 0;
      border-block-end: 1px solid var(--color-border);
    }
  `,
})
export class GuestPricesDialog {
  protected readonly guestPrices = inject<number[]>(MAT_DIALOG_DATA);
  protected readonly dialogRef = inject<MatDialogRef<GuestPricesDialog>>(MatDialogRef);
}
