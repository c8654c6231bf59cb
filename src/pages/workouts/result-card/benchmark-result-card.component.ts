import { Component, computed, DestroyRef, inject, input, type OnInit, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { DialogService } from '@app/core/feedback/dialog.service';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import { BenchmarkIntensity, ResultFormat, WeightUnit } from '@app/models/wod/benchmark';
import type { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { isNumber } from '@app/shared/forms/decimal-input.directive';
import { notBlank } from '@app/shared/forms/form-item.component';
import { FormService } from '@app/shared/forms/form.service';
import type { SelectOption } from '@app/shared/forms/select-option';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { TranslateService } from '@ngx-translate/core';

export enum BenchmarkResultControlId {
  COMPLETED = 1,
  RESULT = 2,
  UNIT = 3,
  TIE_BREAK = 4,
  INTENSITY = 5,
  DATE = 6,
  NOTES = 7,
  PRIVACY = 8,
}
const { COMPLETED, RESULT, UNIT, TIE_BREAK, INTENSITY, DATE, NOTES, PRIVACY } = BenchmarkResultControlId;

const { TIME, TEXT, WEIGHT, REPETITIONS, ROUNDS, DISTANCE } = ResultFormat;
const wholeNumber = Validators.pattern('[0-9]*');
const RESULT_VALIDATORS: Record<ResultFormat, ValidatorFn[]> = {
  [TIME]: [],
  [TEXT]: [notBlank],
  [WEIGHT]: [Validators.min(0), isNumber],
  [DISTANCE]: [Validators.min(0), isNumber],
  [REPETITIONS]: [Validators.min(0), wholeNumber],
  [ROUNDS]: [Validators.min(0), wholeNumber],
};

/** The form for one result of one benchmark. It begins with the record it is given first: a reload keeps what was typed. */
@Component({
  selector: 'benchmark-result-card',
  imports: [IonToggle, ReactiveFormsModule, SharedComponentsModule],
  templateUrl: './benchmark-result-card.component.html',
  styleUrl: './benchmark-result-card.component.css',
  host: { '[class.disabled__background]': 'isVerifiedOrBelongsToCompetition()' },
})
export class BenchmarkResultCardComponent implements OnInit {
  private readonly datesService = inject(DatesService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogService = inject(DialogService);
  private readonly formService = inject(FormService);
  private readonly translateService = inject(TranslateService);

  readonly benchmark = input.required<BenchmarkResultDto>();
  /** Such a result can only be read. */
  readonly isVerifiedOrBelongsToCompetition = input(false);
  readonly hideBenchmarkInfo = input(false);

  /** The result as it stands, at the start and after each change; null while it can't be saved. */
  readonly valuesChanged = output<BenchmarkResultDto | null>();

  protected readonly Id = BenchmarkResultControlId;
  protected readonly today = new Date();
  protected form!: FormGroup;
  protected readonly isCompleted = signal(true);
  private seconds = 0;

  protected readonly isTime = computed(() => this.benchmark().resultFormat === TIME);
  protected readonly resultType = computed(() => (this.isTime() || this.benchmark().resultFormat === TEXT ? 'text' : 'number'));
  protected readonly resultLabel = computed(() => {
    const { resultFormat } = this.benchmark();
    const label: string = this.translateService.instant(`benchmarkFormats.${resultFormat}`);
    return resultFormat === DISTANCE ? `${label} (m)` : label;
  });
  protected readonly units: SelectOption[] = [WeightUnit.KG, WeightUnit.LBS].map((unit) => ({ id: unit, text: unit }));
  protected readonly intensities = computed<SelectOption[]>(() => [
    { id: BenchmarkIntensity.RX, text: 'Rx' },
    { id: BenchmarkIntensity.SC, text: 'Scaled' },
    { id: BenchmarkIntensity.OP, text: this.translateService.instant('other') },
  ]);

  ngOnInit(): void {
    const { completed, date, hasDate, intensity, notes, privacy, result, resultFormat, resultUnit, tieBreak } = this.benchmark();
    if (this.isTime()) this.seconds = Number(result);
    this.form = new FormGroup({
      [COMPLETED]: new FormControl(completed),
      [RESULT]: new FormControl(this.isTime() ? this.timeText() : result),
      [UNIT]: new FormControl(resultUnit, resultFormat === WEIGHT ? Validators.required : null),
      [TIE_BREAK]: new FormControl(tieBreak || ''),
      [INTENSITY]: new FormControl(intensity, Validators.required),
      [DATE]: new FormControl(date ? parseDate(date) : null, hasDate ? Validators.required : null),
      [NOTES]: new FormControl(notes),
      [PRIVACY]: new FormControl(privacy),
    });
    this.setCompleted(completed);
    if (this.isVerifiedOrBelongsToCompetition()) this.form.disable();
    this.emit();

    const untilDestroyed = takeUntilDestroyed<unknown>(this.destroyRef);
    this.form.valueChanges.pipe(untilDestroyed).subscribe(() => this.emit());
    this.form.controls[COMPLETED].valueChanges.pipe(untilDestroyed).subscribe((isOn) => this.setCompleted(isOn as boolean));
    this.formService.markAllAsTouchedSubject.pipe(untilDestroyed).subscribe(() => this.form.markAllAsTouched());
  }

  protected async pickTime(): Promise<void> {
    if (!this.isTime() || this.form.controls[RESULT].disabled) return;
    const seconds = await this.dialogService.open<number>(
      () => import('@app/shared/components/pickers/duration-picker.dialog').then((m) => m.DurationPickerDialog),
      { data: { seconds: this.seconds, title: this.translateService.instant('setTime') } },
    );
    if (seconds === undefined) return;
    this.seconds = seconds;
    this.form.controls[RESULT].setValue(this.timeText());
  }

  /** What was not finished has a tie-break in place of a result. */
  private setCompleted(isCompleted: boolean): void {
    this.isCompleted.set(isCompleted);
    const { [RESULT]: result, [TIE_BREAK]: tieBreak } = this.form.controls;
    result.setValidators(isCompleted ? [Validators.required, ...RESULT_VALIDATORS[this.benchmark().resultFormat]] : null);
    tieBreak.setValidators(isCompleted ? null : [Validators.required, wholeNumber]);
    if (isCompleted) result.enable();
    else result.disable();
    tieBreak.updateValueAndValidity();
  }

  /** 0 seconds are no time: the field stays empty. */
  private timeText(): string {
    return this.seconds ? this.datesService.setSecondsToMinutesFormat(this.seconds) : '';
  }

  private emit(): void {
    if (!this.form.valid) {
      this.valuesChanged.emit(null);
      return;
    }
    const values = this.form.getRawValue();
    const edited = this.benchmark().copy({
      completed: values[COMPLETED],
      result: this.isTime() ? this.seconds || '' : values[RESULT],
      resultUnit: values[UNIT],
      tieBreak: values[TIE_BREAK],
      intensity: values[INTENSITY],
      date: values[DATE] ? this.datesService.getYearMonthDateNumericFormat(values[DATE]) : '',
      notes: values[NOTES],
      privacy: values[PRIVACY],
    });
    this.valuesChanged.emit(edited);
  }
}
