import { Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';

export interface OptionButton<Id = unknown> {
  id: Id;
  name: string;
}

export interface OptionsDialogData {
  text: string;
  headerText: string;
  optionButtons: OptionButton[];
}

/** Closes with the id of the chosen option. */
@Component({
  selector: 'options-dialog',
  imports: [CustomColorButtonComponent, MatDialogTitle],
  template: `
    <h2 matDialogTitle>{{ data.headerText }}</h2>
    <p class="text">{{ data.text }}</p>
    <div class="buttons">
      @for (option of data.optionButtons; track option.id) {
        <custom-color-button
          [text]="option.name"
          background="light_blue"
          width="full"
          (buttonClick)="dialogRef.close(option.id)"
        />
      }
    </div>
  `,
  styleUrl: './question.dialog.css',
})
export class OptionsDialog {
  protected readonly data = inject<OptionsDialogData>(MAT_DIALOG_DATA);
  protected readonly dialogRef = inject(MatDialogRef);
}
