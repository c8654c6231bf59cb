import { Component, inject, signal } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';

/** Texts that are translated already. */
export interface SlideDialogData {
  header: string;
  message: string;
  /** What it is about, one by one. */
  items?: readonly { name: string; detail: string }[];
  buttonText: string;
}

const END = 100;

/** Confirms what can't be undone, with a slider and a button. Closes with true when confirmed. */
@Component({
  selector: 'slide-dialog',
  imports: [CustomColorButtonComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ slideDialogData.header }}</h2>
    <p>{{ slideDialogData.message }}</p>
    @if (slideDialogData.items; as items) {
      <ul>
        @for (item of items; track $index) {
          <li>
            <strong>{{ item.name }}</strong>
            {{ item.detail }}
          </li>
        }
      </ul>
    }
    <label>
      <input #slider type="range" min="0" value="0" [max]="END" (input)="value.set(slider.valueAsNumber)" />
      <span>{{ 'slide_to_confirm' | translate }}</span>
    </label>
    <custom-color-button
      background="red"
      [disabled]="value() !== END"
      [text]="slideDialogData.buttonText"
      width="full"
      (buttonClick)="dialogRef.close(true)"
    />
  `,
  styleUrls: ['./dialog.css', './slide.dialog.css'],
})
export class SlideDialog {
  protected readonly slideDialogData = inject<SlideDialogData>(MAT_DIALOG_DATA);
  protected readonly dialogRef = inject<MatDialogRef<SlideDialog, true>>(MatDialogRef);
  protected readonly END = END;
  protected readonly value = signal(0);
}
