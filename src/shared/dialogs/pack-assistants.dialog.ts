import { Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { focusFieldOnOpen } from './focus-field-on-open';
import type { PackAssistantsData } from './pack-assistants-data';
import { PackAttendantsInputComponent } from './pack-attendants-input.component';

/** Changes how many people come or take part. Closes with the new number. */
@Component({
  selector: 'pack-assistants',
  imports: [CustomColorButtonComponent, MatDialogTitle, PackAttendantsInputComponent, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ titleKey | translate }}</h2>
    <pack-attendants-input [minUsers]="data.min" [maxUsers]="data.max" [(attendants)]="data.assistants" />
    <custom-color-button [text]="'change' | translate" width="full" (buttonClick)="change()" />
  `,
  styleUrl: './dialog.css',
})
export class PackAssistantsDialog {
  private readonly dialogRef = inject<MatDialogRef<PackAssistantsDialog, number>>(MatDialogRef);

  protected readonly data = inject<PackAssistantsData>(MAT_DIALOG_DATA);
  protected readonly titleKey = this.data.type === 'assistants' ? 'change_assistants_number' : 'change_participants_number';

  constructor() {
    focusFieldOnOpen();
  }

  protected change(): void {
    if (this.data.assistants) this.dialogRef.close(this.data.assistants);
  }
}
