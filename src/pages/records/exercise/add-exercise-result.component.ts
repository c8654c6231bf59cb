import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, DestroyRef, ElementRef, inject, input, type OnInit, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, FormGroup, Validators } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { DatesService } from '@app/core/time/dates.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { MeasurementSystem } from '@app/models/accounts/user-details';
import { parseDate } from '@app/models/common/parse-date';
import type { ExerciseDetails, ExerciseResult, ExerciseResultParams } from '@app/models/records/exercise';
import { isNewBest } from '@app/models/records/new-best';
import { NO_METRIC_ID, RecordUnitId, SECONDS_UNIT_ID } from '@app/models/records/units';
import { RecordsService } from '@app/services/records/records.service';
import { isNumber } from '@app/shared/forms/decimal-input.directive';
import { focusFirstWrongField } from '@app/shared/forms/focus-field';
import type { SelectOption } from '@app/shared/forms/select-option';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { DeleteExerciseResultCase } from '@app/use-cases/records/delete-exercise-result.case';
import { foundDeleted } from '@app/use-cases/records/found-deleted';
import { SaveExerciseResultCase } from '@app/use-cases/records/save-exercise-result.case';
import { TranslateService } from '@ngx-translate/core';
import { ResultButtonsComponent } from '../../workouts/result-card/result-buttons.component';

export enum ExerciseResultControl {
  METRIC = 1,
  METRIC_VALUE = 2,
  RESULT = 3,
  RESULT_VALUE = 4,
  DATE = 5,
  NOTES = 6,
}
const { METRIC, METRIC_VALUE, RESULT, RESULT_VALUE, DATE, NOTES } = ExerciseResultControl;
type ValueControl = typeof METRIC_VALUE | typeof RESULT_VALUE;

const VALUE_VALIDATORS = [Validators.required, Validators.min(0), isNumber];

/** Enters, changes and deletes a result of an exercise. It begins with what it is given first: a reload keeps what was typed. */
@Component({
  selector: 'add-exercise-result',
  imports: [NgTemplateOutlet, ResultButtonsComponent, SharedComponentsModule],
  templateUrl: './add-exercise-result.component.html',
  styleUrl: '../results/result-form.css',
})
export class AddExerciseResultComponent implements OnInit {
  readonly exercise = input.required<ExerciseDetails>();
  readonly otherResults = input<readonly ExerciseResult[]>([]);
  readonly result = input<ExerciseResult | null>();
  readonly hideExerciseInfo = input(false);

  readonly dataUpdated = output();

  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly deleteExerciseResultCase = inject(DeleteExerciseResultCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogService = inject(DialogService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly recordsService = inject(RecordsService);
  private readonly saveExerciseResultCase = inject(SaveExerciseResultCase);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  private readonly results = () => this.recordsService.getExerciseResults(this.exercise().id);
  protected readonly busy = signal(false);

  protected readonly Id = ExerciseResultControl;
  protected readonly noMetricId = NO_METRIC_ID;
  protected readonly idUnitSeconds = SECONDS_UNIT_ID;
  protected readonly today = new Date();
  /** Saved or deleted: until its host takes the editor away, a tap would enter the result again. */
  protected readonly isDone = signal(false);

  /** Only repetitions and weight are asked for, in the member's own unit. */
  protected readonly isWeightMode = signal(false);
  /** Comes once it is known what is asked for. */
  protected readonly form = signal<FormGroup | null>(null);
  protected readonly idMetric = signal<number | null>(null);
  protected readonly idResultUnit = signal<number | null>(null);
  /** The values in their units' own terms: a time is shown as a text, and kept in seconds. */
  private readonly values: Record<ValueControl, number | string> = { [METRIC_VALUE]: '', [RESULT_VALUE]: '' };

  private readonly weightUnit = computed(() =>
    this.sessionRecords.member()?.measurementSystem === MeasurementSystem.LBS ? RecordUnitId.LBS : RecordUnitId.KG,
  );
  private readonly units = computed<SelectOption[]>(() =>
    this.exercise().units.map(({ id }) => ({ id, text: this.translateService.translate(`result_unit.${id}`)() })),
  );
  protected readonly availableMetricUnits = computed(() => [
    { id: NO_METRIC_ID, text: this.translateService.translate('no_metric_text')() },
    ...this.units(),
  ]);
  protected readonly availableResultUnits = computed(() => this.units().filter(({ id }) => id !== this.idMetric()));
  protected readonly metricValueLabel = computed(() =>
    this.translateService.translate(this.isWeightMode() ? `result_unit.${RecordUnitId.REPS}` : 'quantity')(),
  );
  protected readonly resultValueLabel = computed(() => {
    if (!this.isWeightMode()) return this.translateService.translate('quantity')();
    return this.weightUnit() === RecordUnitId.KG ? 'Kg' : 'Lbs';
  });

  async ngOnInit(): Promise<void> {
    const isWeightMode =
      this.exercise().isWeightExercise && (await this.featureFlagsService.isFeatureDone(FeatureFlag.RECORDS_IMPROVEMENTS));
    if (!this.destroyRef.destroyed) this.loadForm(isWeightMode);
  }

  protected readonly saveResult = action(async () => {
    const form = this.form();
    if (!form) return;
    form.markAllAsTouched();
    if (!form.valid) {
      this.toasterService.showErrorMessage('error.13');
      focusFirstWrongField(this.element);
      return;
    }
    const params = this.readParams(form);
    const request = () => this.saveExerciseResultCase.execute(params);
    const result = await this.changeService.run({
      request,
      look: this.results,
      found: (now) => this.saveExerciseResultCase.found(now, params, this.otherResults()),
    });
    if (!this.changeService.tell(result)) return;
    const confirm = () => this.toasterService.showSuccessMessage('addPersonalRecordConfirmation');
    // It is saved, even if the celebration can't be loaded.
    if (isNewBest(params, this.otherResults()))
      await this.recordsService.openExercisePRModal(params, this.exercise()).catch(confirm);
    else confirm();
    this.finish(params);
  }, this.busy);

  protected readonly deleteResult = action(async () => {
    const result = this.result();
    if (!result) return;
    const request = () => this.deleteExerciseResultCase.execute(result.id);
    const outcome = await this.changeService.run({
      request,
      look: this.results,
      found: (now) => foundDeleted(now, result.id),
    });
    if (this.changeService.tell(outcome, 'action_performed_successfully')) this.finish(result);
  }, this.busy);

  protected async openTimePicker(id: ValueControl): Promise<void> {
    if (this.unitOf(id) !== SECONDS_UNIT_ID) return;
    const seconds = await this.dialogService.open<number>(
      () => import('@app/shared/components/pickers/duration-picker.dialog').then((m) => m.DurationPickerDialog),
      { data: { seconds: Number(this.values[id]), title: this.translateService.instant('setTime') } },
    );
    if (seconds === undefined) return;
    this.values[id] = seconds;
    this.showValue(id);
  }

  private loadForm(isWeightMode: boolean): void {
    const result = this.result();
    const weightUnit = this.weightUnit();
    // What was entered in other units keeps them.
    const hasOtherUnits = result && (result.idResultUnit !== weightUnit || result.idMetricUnit !== RecordUnitId.REPS);
    this.isWeightMode.set(isWeightMode && !hasOtherUnits);
    if (result) {
      this.values[METRIC_VALUE] = result.idMetricUnit === NO_METRIC_ID ? '' : result.metricValue;
      this.values[RESULT_VALUE] = result.result;
    }

    const [idMetric, idResultUnit] = this.isWeightMode()
      ? [RecordUnitId.REPS, weightUnit]
      : [result?.idMetricUnit ?? null, result?.idResultUnit ?? null];
    const form = new FormGroup({
      [METRIC]: new FormControl(idMetric, Validators.required),
      [METRIC_VALUE]: new FormControl<number | string>(''),
      [RESULT]: new FormControl(idResultUnit, Validators.required),
      [RESULT_VALUE]: new FormControl<number | string>('', VALUE_VALIDATORS),
      [DATE]: new FormControl(result ? parseDate(result.date) : null, Validators.required),
      [NOTES]: new FormControl(result?.notes ?? ''),
    });
    this.form.set(form);
    this.changeMetric(idMetric);
    this.changeResultUnit(idResultUnit);

    const follow = <T>(control: AbstractControl<T>, change: (value: T) => void) =>
      control.valueChanges.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(change);
    follow(form.controls[METRIC], (id) => this.changeMetric(id));
    follow(form.controls[RESULT], (id) => this.changeResultUnit(id));
    for (const id of [METRIC_VALUE, RESULT_VALUE] as const) {
      follow(form.controls[id], (value) => {
        // What was no number would come back as "NaN" in another unit.
        if (this.unitOf(id) !== SECONDS_UNIT_ID) this.values[id] = Number.isNaN(value) ? '' : (value ?? '');
      });
    }
  }

  private changeMetric(idMetric: number | null): void {
    this.idMetric.set(idMetric);
    const { [METRIC_VALUE]: value, [RESULT]: resultUnit } = this.form()!.controls;
    value!.setValidators(idMetric === NO_METRIC_ID ? null : VALUE_VALIDATORS);
    this.showValue(METRIC_VALUE);
    if (idMetric === null || resultUnit!.value !== idMetric) return;
    resultUnit!.setValue(null);
    resultUnit!.markAsTouched();
  }

  private changeResultUnit(idUnit: number | null): void {
    this.idResultUnit.set(idUnit);
    this.showValue(RESULT_VALUE);
  }

  private unitOf(id: ValueControl): number | null {
    return id === METRIC_VALUE ? this.idMetric() : this.idResultUnit();
  }

  private showValue(id: ValueControl): void {
    const isTime = this.unitOf(id) === SECONDS_UNIT_ID;
    this.form()!.controls[id]!.setValue(isTime ? this.timeText(id) : this.values[id]);
  }

  /** 0 seconds are no time: the field stays empty. */
  private timeText(id: ValueControl): string {
    const seconds = Math.floor(Number(this.values[id]));
    if (!seconds) return '';
    this.values[id] = seconds;
    return this.datesService.getSecondsFormat(seconds);
  }

  private readParams({ value }: FormGroup): ExerciseResultParams {
    const idMetricUnit: number = value[METRIC];
    return {
      idExercise: this.exercise().id,
      idRecord: this.result()?.id,
      idResultUnit: value[RESULT],
      idMetricUnit,
      result: Number(this.values[RESULT_VALUE]),
      metricValue: idMetricUnit === NO_METRIC_ID ? 0 : Number(this.values[METRIC_VALUE]),
      date: this.datesService.getYearMonthDateNumericFormat(value[DATE]),
      notes: value[NOTES] ?? '',
    };
  }

  private finish({ idMetricUnit, idResultUnit, metricValue }: ExerciseResult | ExerciseResultParams): void {
    this.isDone.set(true);
    this.recordsService.changeExerciseViewSelectedMetricAndResultUnit.next({
      idMetric: idMetricUnit === NO_METRIC_ID ? null : idMetricUnit,
      idUnit: idResultUnit,
      metricValue,
    });
    if (!this.destroyRef.destroyed) this.dataUpdated.emit();
  }
}
