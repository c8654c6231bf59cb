import { Component, computed, DestroyRef, ElementRef, inject, input, type OnInit, output, signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { BodyMeasure, BodyResult } from '@app/models/records/body-measure';
import { RecordsService } from '@app/services/records/records.service';
import { focusFirstWrongField } from '@app/shared/forms/focus-field';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { DeleteBodyResultCase } from '@app/use-cases/records/delete-body-result.case';
import { foundDeleted } from '@app/use-cases/records/found-deleted';
import { SaveBodyResultCase } from '@app/use-cases/records/save-body-result.case';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { TranslateService } from '@ngx-translate/core';
import { ResultButtonsComponent } from '../../workouts/result-card/result-buttons.component';

export enum BodyResultFieldId {
  RESULT = 1,
  UNIT = 2,
  DATE = 3,
  NOTES = 4,
}
const { RESULT, UNIT, DATE, NOTES } = BodyResultFieldId;

/** Enters, changes and deletes a result of a body measure. It begins with what it is given first: a reload keeps what was typed. */
@Component({
  selector: 'add-body-result',
  imports: [ResultButtonsComponent, SharedComponentsModule],
  template: `
    <div class="panel">
      <div class="row">
        <form-item
          class="figure"
          type="number"
          [form]="form"
          [id]="Id.RESULT"
          [label]="'quantity' | translate"
          [showReminder]="false"
        />
        @if (units().length > 1) {
          <form-item
            type="select"
            [form]="form"
            [id]="Id.UNIT"
            [label]="'units' | translate"
            [selectOptions]="units()"
            [showReminder]="false"
          />
        }
      </div>
      <form-date-item [form]="form" [id]="Id.DATE" [label]="'date' | translate" [maxDate]="today" [showReminder]="false" />
      <form-item type="textarea" [form]="form" [id]="Id.NOTES" [label]="'notes' | translate" [maxLength]="1500" />
    </div>
    <result-buttons
      [disabled]="busy() || isDone()"
      [showDeleteButton]="!!currentResult()"
      (addButtonClicked)="saveResult()"
      (deleteButtonClicked)="deleteResult()"
    />
  `,
  styleUrl: '../results/result-form.css',
})
export class AddBodyResultComponent implements OnInit {
  readonly bodyMeasure = input.required<BodyMeasure>();
  readonly currentResult = input<BodyResult | null>();

  readonly dataUpdated = output();

  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly deleteBodyResultCase = inject(DeleteBodyResultCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly recordsService = inject(RecordsService);
  private readonly saveBodyResultCase = inject(SaveBodyResultCase);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  private readonly results = () => this.recordsService.getBodyResults(this.bodyMeasure().id);
  protected readonly busy = signal(false);

  protected readonly Id = BodyResultFieldId;
  protected readonly today = new Date();
  /** Saved or deleted: until its host takes the editor away, a tap would enter the result again. */
  protected readonly isDone = signal(false);
  protected readonly units = computed(() =>
    this.bodyMeasure().units.map(({ id }) => ({ id, text: this.translateService.translate(`result_unit.${id}`)() })),
  );
  protected readonly form = new FormGroup({
    [RESULT]: new FormControl<number | null>(null, [Validators.required, Validators.min(0)]),
    [UNIT]: new FormControl<number | null>(null, Validators.required),
    [DATE]: new FormControl<Date | null>(null, Validators.required),
    [NOTES]: new FormControl(''),
  });

  ngOnInit(): void {
    const [result, units] = [this.currentResult(), this.bodyMeasure().units];
    if (result) this.form.patchValue({ [RESULT]: result.result, [DATE]: parseDate(result.date), [NOTES]: result.notes });
    // The only unit is not asked for.
    const unit = units.length === 1 ? units[0] : units.find(({ id }) => id === result?.idUnit);
    if (unit) this.form.patchValue({ [UNIT]: unit.id });
  }

  protected readonly saveResult = action(async () => {
    this.form.markAllAsTouched();
    const { [RESULT]: result, [UNIT]: idUnit, [DATE]: date, [NOTES]: notes } = this.form.getRawValue();
    if (!this.form.valid || !idUnit || !date) {
      this.toasterService.showErrorMessage('error.13');
      focusFirstWrongField(this.element);
      return;
    }
    const toSave = {
      idBodyMeasure: this.bodyMeasure().id,
      idBodyResult: this.currentResult()?.id,
      result: Number(result),
      idUnit,
      date: this.datesService.getYearMonthDateNumericFormat(date),
      notes: notes ?? '',
    };
    const request = () => this.saveBodyResultCase.execute(toSave);
    const outcome = await this.changeService.run({
      request,
      look: this.results,
      found: (now) => this.saveBodyResultCase.found(now, toSave),
    });
    this.finish(outcome, idUnit, 'ok.4');
  }, this.busy);

  protected readonly deleteResult = action(async () => {
    const result = this.currentResult();
    if (!result) return;
    const request = () => this.deleteBodyResultCase.execute(result.id);
    this.finish(
      await this.changeService.run({ request, look: this.results, found: (now) => foundDeleted(now, result.id) }),
      result.idUnit,
    );
  }, this.busy);

  private finish(result: UseCaseResult, idUnit: number, doneKey = 'action_performed_successfully'): void {
    if (!this.changeService.tell(result, doneKey)) return;
    this.isDone.set(true);
    if (this.bodyMeasure().units.some(({ id }) => id === idUnit))
      this.recordsService.changeBodyViewSelectedResultUnit.next(idUnit);
    if (!this.destroyRef.destroyed) this.dataUpdated.emit();
  }
}
