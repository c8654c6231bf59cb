import { afterNextRender, Component, type ElementRef, inject, signal, viewChildren } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { NO_TIME_LIMIT } from '@app/models/wod/wod-timer';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { listTimerValues, TimerDialogType } from './timer-dialog-options';
import { TimerTextsService } from './timer-texts.service';

export interface TimerDialogData {
  timerType: TimerDialogType;
  /** The list opens there. */
  value: number;
  roundSeconds: number;
}

/** Asks for one setting of a timer. Closes with the chosen seconds or rounds. */
@Component({
  selector: 'timer-dialog',
  imports: [SharedComponentsModule],
  template: `
    <div class="options">
      @for (option of options; track option.value) {
        <button
          #row
          type="button"
          [attr.cdkFocusInitial]="option.value === data.value ? '' : null"
          [class.selected__div]="option.value === selected()"
          [attr.aria-pressed]="option.value === selected()"
          (click)="selected.set(option.value)"
        >
          {{ option.text }}
        </button>
      }
    </div>
    <custom-color-button
      background="secondary_custom_color"
      width="full"
      [text]="'okay' | translate"
      [disabled]="selected() === undefined"
      (buttonClick)="dialogRef.close(selected())"
    />
  `,
  styleUrl: './timer-dialog.component.css',
})
export class TimerDialogComponent {
  protected readonly data = inject<TimerDialogData>(MAT_DIALOG_DATA);
  private readonly timerTexts = inject(TimerTextsService);
  private readonly translateService = inject(TranslateService);

  private readonly rows = viewChildren<ElementRef<HTMLElement>>('row');
  protected readonly dialogRef = inject<MatDialogRef<TimerDialogComponent, number>>(MatDialogRef);
  protected readonly options = listTimerValues(this.data.timerType, this.data.roundSeconds).map((value) => ({
    value,
    text: this.getText(value),
  }));
  protected readonly selected = signal<number | undefined>(undefined);

  constructor() {
    const index = this.options.findIndex(({ value }) => value === this.data.value);
    afterNextRender(() => this.rows()[index]?.nativeElement.scrollIntoView({ block: 'center' }));
  }

  private getText(value: number): string {
    const { timerType, roundSeconds } = this.data;
    if (value === NO_TIME_LIMIT) return this.translateService.instant('no_time_limit');
    if (timerType === TimerDialogType.TABATA_ROUNDS) return String(value);
    if (timerType !== TimerDialogType.EMOM_FOR) return this.timerTexts.getText(value);
    return `${this.timerTexts.getText(value * roundSeconds)} (${value} ${this.translateService.instant('rounds')})`;
  }
}
