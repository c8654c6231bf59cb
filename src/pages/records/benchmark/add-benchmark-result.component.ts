import { Component, computed, DestroyRef, ElementRef, inject, input, output, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import type { BenchmarkResult, RecordBenchmark } from '@app/models/records/record-benchmark';
import { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { RecordsService } from '@app/services/records/records.service';
import { focusFirstWrongField } from '@app/shared/forms/focus-field';
import { FormService } from '@app/shared/forms/form.service';
import { DeleteBenchmarkResultCase } from '@app/use-cases/records/delete-benchmark-result.case';
import { foundDeleted } from '@app/use-cases/records/found-deleted';
import { SaveBenchmarkResultCase } from '@app/use-cases/records/save-benchmark-result.case';
import { BenchmarkResultCardComponent } from '../../workouts/result-card/benchmark-result-card.component';
import { ResultButtonsComponent } from '../../workouts/result-card/result-buttons.component';

/** Enters, changes and deletes a result of a benchmark. What is verified or belongs to a competition can only be read. */
@Component({
  selector: 'add-benchmark-result',
  imports: [BenchmarkResultCardComponent, ResultButtonsComponent],
  template: `
    <benchmark-result-card
      [benchmark]="benchmark()"
      [hideBenchmarkInfo]="hideBenchmarkInfo()"
      [isVerifiedOrBelongsToCompetition]="isVerifiedOrBelongsToCompetition()"
      (valuesChanged)="benchmarkToSave = $event"
    />
    @if (!isVerifiedOrBelongsToCompetition()) {
      <result-buttons
        [disabled]="busy() || isDone()"
        [showDeleteButton]="!!result()"
        (addButtonClicked)="addOrEditResult()"
        (deleteButtonClicked)="deleteResult()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
  `,
})
export class AddBenchmarkResultComponent {
  readonly details = input.required<RecordBenchmark>();
  readonly result = input<BenchmarkResult | null>();
  readonly hideBenchmarkInfo = input(false);

  readonly dataUpdated = output();

  private readonly changeService = inject(ChangeService);
  private readonly deleteBenchmarkResultCase = inject(DeleteBenchmarkResultCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly formService = inject(FormService);
  private readonly recordsService = inject(RecordsService);
  private readonly saveBenchmarkResultCase = inject(SaveBenchmarkResultCase);
  private readonly toasterService = inject(ToasterService);

  private readonly results = () => this.recordsService.getBenchmarkResults(this.details().id, this.details().format);
  protected readonly busy = signal(false);

  /** Saved or deleted: until its host takes the editor away, a tap would enter the result again. */
  protected readonly isDone = signal(false);
  protected readonly benchmark = computed(() => buildResultDto(this.details(), this.result()));
  protected readonly isVerifiedOrBelongsToCompetition = computed(() => {
    const result = this.result();
    return Boolean(result && (result.belongsToCompetition || result.verifiedBy));
  });
  /** Null while the form is not valid. */
  protected benchmarkToSave: BenchmarkResultDto | null = null;

  protected readonly addOrEditResult = action(async () => {
    this.formService.markAllAsTouchedSubject.next();
    const benchmark = this.benchmarkToSave;
    if (!benchmark) {
      this.toasterService.showErrorMessage('error.13');
      focusFirstWrongField(this.element);
      return;
    }
    const request = () => this.saveBenchmarkResultCase.execute(this.details().id, benchmark);
    this.finish(
      await this.changeService.run({
        request,
        look: this.results,
        found: (now) => this.saveBenchmarkResultCase.found(now, benchmark),
      }),
    );
  }, this.busy);

  protected readonly deleteResult = action(async () => {
    const { id } = this.result()!;
    const request = () => this.deleteBenchmarkResultCase.execute(id);
    this.finish(await this.changeService.run({ request, look: this.results, found: (now) => foundDeleted(now, id) }));
  }, this.busy);

  private finish(result: UseCaseResult): void {
    if (!this.changeService.tell(result, 'action_performed_successfully')) return;
    this.isDone.set(true);
    if (!this.destroyRef.destroyed) this.dataUpdated.emit();
  }
}

function buildResultDto(details: RecordBenchmark, result: BenchmarkResult | null | undefined): BenchmarkResultDto {
  return BenchmarkResultDto.of({
    id: result?.id ?? null,
    name: details.name,
    descriptionHtml: details.description,
    completed: result?.completed ?? true,
    resultFormat: details.format,
    result: result?.completed ? result.result : '',
    resultUnit: result?.unit ?? null,
    tieBreak: result?.tieBreak ?? 0,
    hasTieBreak: details.hasTieBreakCriterion,
    intensity: result?.intensity ?? null,
    privacy: result?.privacy ?? false,
    notes: result?.notes ?? '',
    hasDate: true,
    date: result?.date ?? '',
    belongsToWod: Boolean(result?.idWod),
  });
}
