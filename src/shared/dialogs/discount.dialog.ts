import { Component, inject } from '@angular/core';
import { MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { CodeFormComponent } from './code-form.component';

/** Closes with the typed discount code. */
@Component({
  selector: 'discount-dialog',
  imports: [CodeFormComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'add_discount_code' | translate }}</h2>
    <code-form
      [buttonText]="'discountMessage' | translate"
      [label]="'discount_code' | translate"
      (submitted)="dialogRef.close($event)"
    />
  `,
  styleUrl: './dialog.css',
})
export class DiscountDialog {
  protected readonly dialogRef = inject<MatDialogRef<DiscountDialog, string>>(MatDialogRef);
}
