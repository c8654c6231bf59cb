import { Component, computed, inject, signal, type WritableSignal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { MAT_DIALOG_DATA, MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../buttons/custom-color-button.component';

const MAX_MINUTES = 240;
const MAX_SECONDS = 59;

export interface DurationPickerData {
  title: string;
  seconds: number;
}

interface DurationField {
  label: string;
  limit: number;
  value: WritableSignal<number | null>;
  isInvalid: WritableSignal<boolean>;
}

/** Asks for a time in minutes and seconds; closes with the seconds, or with nothing when cancelled. */
@Component({
  selector: 'duration-picker',
  imports: [CustomColorButtonComponent, FormsModule, MatDialogTitle, TranslatePipe],
  templateUrl: './duration-picker.dialog.html',
  styleUrl: './duration-picker.dialog.css',
})
export class DurationPickerDialog {
  protected readonly data = inject<DurationPickerData>(MAT_DIALOG_DATA);
  protected readonly dialogRef = inject<MatDialogRef<DurationPickerDialog, number>>(MatDialogRef);

  private readonly minutes = signal<number | null>(Math.floor(this.data.seconds / 60));
  private readonly seconds = signal<number | null>(this.data.seconds % 60);
  private readonly isMinutesInvalid = signal(false);
  private readonly isSecondsInvalid = signal(false);

  protected readonly isInvalid = computed(() => this.isMinutesInvalid() || this.isSecondsInvalid());
  protected readonly fields: DurationField[] = [
    { label: 'minutes', limit: MAX_MINUTES, value: this.minutes, isInvalid: this.isMinutesInvalid },
    { label: 'seconds', limit: MAX_SECONDS, value: this.seconds, isInvalid: this.isSecondsInvalid },
  ];

  protected type({ value, limit, isInvalid }: DurationField, typed: number | null): void {
    value.set(typed);
    isInvalid.set(typed === null || typed < 0 || typed > limit || !Number.isInteger(typed));
  }

  /** Steps from the nearest valid number, whatever was typed. */
  protected step({ value, limit, isInvalid }: DurationField, difference: -1 | 1): void {
    const current = Math.min(Math.max(Math.trunc(value() ?? 0), 0), limit);
    value.set((current + difference + limit + 1) % (limit + 1));
    isInvalid.set(false);
  }

  protected save(): void {
    this.dialogRef.close(60 * this.minutes()! + this.seconds()!);
  }
}
