import { TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { Benchmark, BenchmarkIntensity, ResultFormat } from '@app/models/wod/benchmark';
import { Wod } from '@app/models/wod/wod';
import { WodsService } from '@app/services/wods/wods.service';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import { SaveWodResultsCase } from '@app/use-cases/wods/save-wod-results.case';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BenchmarkResultCardComponent, BenchmarkResultControlId as Id } from '../result-card/benchmark-result-card.component';
import { By } from '@angular/platform-browser';
import { WodSaveResultsPage } from './wod-save-results.page';

const execute = vi.fn();

async function show(wod: Partial<Wod>) {
  execute.mockReset();
  const getWod = () => of(Wod.of({ id: 9, name: 'Fran', ...wod }));
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: WodsService, useValue: { getWod } },
      { provide: SaveWodResultsCase, useValue: { execute } },
    ),
  });
  signIn();
  const routingService = TestBed.inject(RoutingService);
  vi.spyOn(routingService, 'readState').mockReturnValue({ idWod: 9 });
  const goToBackPage = vi.spyOn(routingService, 'goToBackPage').mockResolvedValue();
  const fixture = TestBed.createComponent(WodSaveResultsPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const cards = fixture.debugElement.queryAll(By.directive(BenchmarkResultCardComponent));
  return {
    page,
    goToBackPage,
    write: (index: number, result: string) =>
      (cards[index].componentInstance as BenchmarkResultCardComponent)['form'].controls[Id.RESULT].setValue(result),
    async save(): Promise<void> {
      for (let tap = 0; tap < 2; tap++) page.querySelector<HTMLElement>('result-buttons ion-button')!.click();
      await settle();
    },
  };
}

const benchmark = (id: number, fields: Partial<Benchmark> = {}) =>
  Benchmark.of({ id, resultFormat: ResultFormat.REPETITIONS, intensity: BenchmarkIntensity.RX, ...fields });

it('saves the results of all benchmarks at once, and only when none is missing', async () => {
  const { goToBackPage, save, write } = await show({ benchmarks: [benchmark(4, { result: 40 }), benchmark(5)] });
  await save();
  expect(toaster.showErrorMessage).toHaveBeenCalledWith('error.13');
  expect(execute).not.toHaveBeenCalled();

  write(1, '50');
  execute.mockResolvedValueOnce({ success: ResponseStatus.API_ERROR, message: 'Refused' });
  await save();
  expect(toaster.showErrorMessage).toHaveBeenCalledWith('Refused', false);
  expect(goToBackPage).not.toHaveBeenCalled();

  execute.mockResolvedValueOnce({ success: ResponseStatus.SUCCESS, message: 'Saved' });
  await save();
  expect(execute).toHaveBeenCalledTimes(2);
  const [idWod, results] = execute.mock.lastCall!;
  expect([idWod, ...results.map(({ id, result }: Benchmark) => [id, result])]).toEqual([9, [4, 40], [5, '50']]);
  expect(goToBackPage).toHaveBeenCalledOnce();
});

it.each<[why: string, wod: Partial<Wod>]>([
  ['belong to a competition', { belongsToCompetition: true, benchmarks: [benchmark(4)] }],
  ['are verified', { benchmarks: [benchmark(4), benchmark(5, { verifiedBy: 'Nuria' })] }],
])('results that %s can only be read', async (_, wod) => {
  const { page } = await show(wod);
  expect(page.querySelector('info-notice')).not.toBeNull();
  expect(page.querySelector('result-buttons')).toBeNull();
});
