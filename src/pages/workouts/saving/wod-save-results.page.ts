import { Component, computed, inject, linkedSignal, ElementRef } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { WodsService } from '@app/services/wods/wods.service';
import { focusFirstWrongField } from '@app/shared/forms/focus-field';
import { FormService } from '@app/shared/forms/form.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { SaveWodResultsCase } from '@app/use-cases/wods/save-wod-results.case';
import { BenchmarkResultCardComponent } from '../result-card/benchmark-result-card.component';
import { ResultButtonsComponent } from '../result-card/result-buttons.component';

/** Where a member writes down what they reached in a workout. */
@Component({
  selector: 'app-wod-save-results',
  imports: [BenchmarkResultCardComponent, ResultButtonsComponent, SharedComponentsModule],
  templateUrl: './wod-save-results.page.html',
  styleUrl: './wod-save-results.page.css',
})
export class WodSaveResultsPage {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly changeService = inject(ChangeService);
  private readonly formService = inject(FormService);
  private readonly saveWodResultsCase = inject(SaveWodResultsCase);
  private readonly toasterService = inject(ToasterService);
  private readonly wodsService = inject(WodsService);

  private readonly state = pageState('idWod');
  protected readonly wod = load({ params: () => this.state()?.idWod, ask: (id) => this.wodsService.getWod(id) });

  protected readonly verified = computed(() => this.wod.value()?.getVerifiedBenchmark() ?? null);
  protected readonly isReadOnly = computed(() => this.verified() !== null || this.wod.value()?.belongsToCompetition === true);
  protected readonly benchmarks = computed(() =>
    (this.wod.value()?.benchmarks ?? []).map((benchmark) => BenchmarkResultDto.of({ ...benchmark, belongsToWod: true })),
  );
  /** As the cards stand, by benchmark; null where something is missing. */
  private readonly results = linkedSignal<number | undefined, Record<number, BenchmarkResultDto | null>>({
    source: () => this.state()?.idWod,
    computation: () => ({}),
  });
  private readonly goBack = goBackIfShown();

  constructor() {
    GoogleAnalyticsService.trackRoute('Enter wod result');
  }

  protected setResult(idBenchmark: number, result: BenchmarkResultDto | null): void {
    this.results.update((results) => ({ ...results, [idBenchmark]: result }));
  }

  protected readonly save = action(
    async () => {
      const wod = this.wod.value();
      if (!wod) return;
      this.formService.markAllAsTouchedSubject.next();
      const results = wod.benchmarks.map(({ id }) => this.results()[id]);
      if (!results.every((result) => result)) {
        this.toasterService.showErrorMessage('error.13');
        focusFirstWrongField(this.element);
        return;
      }
      const sent = results as BenchmarkResultDto[];
      const request = () => this.saveWodResultsCase.execute(wod.id, sent);
      const result = await this.wod.change(request, (now) => this.saveWodResultsCase.found(now, sent));
      if (this.changeService.tell(result, 'saveWodResultConfirmation')) await this.goBack();
    },
    () => this.wod,
  );
}
