import { Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { TranslatePipe } from '@ngx-translate/core';

export interface ConfirmationDialogData {
  text: string;
  headerText: string;
  confirmButtonText: string;
  isTextInnerHtml: boolean;
}

@Component({
  selector: 'confirmation-dialog',
  imports: [CustomColorButtonComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ data.headerText || ('confirmation' | translate) }}</h2>
    @if (data.isTextInnerHtml) {
      <div class="text" [innerHTML]="data.text"></div>
    } @else {
      <p class="text">{{ data.text }}</p>
    }
    <custom-color-button
      [text]="data.confirmButtonText || ('actionst.CONFIRM' | translate)"
      background="secondary_custom_color"
      width="full"
      (buttonClick)="dialogRef.close(true)"
    />
  `,
  styleUrl: './question.dialog.css',
})
export class ConfirmationDialog {
  protected readonly data = inject<ConfirmationDialogData>(MAT_DIALOG_DATA);
  protected readonly dialogRef = inject(MatDialogRef);
}
