import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Benchmark, ResultFormat } from '@app/models/wod/benchmark';
import { type BenchmarkWhiteboard, WhiteboardResult, WodDetails } from '@app/models/wod/wod-details';
import { provideCore, signIn } from '@app/testing/core';
import { expect, it } from 'vitest';
import { WhiteboardComponent } from './whiteboard.component';

const MEMBER = 3;
const row = (id: number) =>
  WhiteboardResult.of({ intensity: 'rx', result: 60 + id, user: { id, name: `Member ${id}`, avatar: '' } });
const rows = (count: number) => Array.from({ length: count }, (_, index) => row(index + 1));
const benchmark = (id: number) => Benchmark.of({ id, name: `Benchmark ${id}`, resultFormat: ResultFormat.TIME });

let fixture: ComponentFixture<WhiteboardComponent>;

async function show(canSaveResults: boolean, ...benchmarksInfo: BenchmarkWhiteboard[]): Promise<void> {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn({ idUser: MEMBER });
  fixture = TestBed.createComponent(WhiteboardComponent);
  fixture.componentRef.setInput('wodDetails', WodDetails.of({ benchmarksInfo }));
  fixture.componentRef.setInput('idWod', 9);
  fixture.componentRef.setInput('canSaveResults', canSaveResults);
  await fixture.whenStable();
}

const all = (selector: string) => [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector)];
const texts = (selector: string) => all(selector).map(({ textContent }) => textContent.trim());

it('each benchmark shows five rows, and five more on a tap, with the member marked', async () => {
  await show(true, { benchmark: benchmark(1), whiteboard: rows(12) }, { benchmark: benchmark(2), whiteboard: rows(6) });
  const shown = () => all('table').map((table) => table.querySelectorAll('tbody tr').length);
  expect(shown()).toEqual([5, 5]);
  expect(texts('.user-result__row .name')).toEqual(['Member 3', 'Member 3']);
  for (const counts of [
    [10, 5],
    [12, 5],
  ]) {
    all('.more')[0].click();
    await fixture.whenStable();
    expect(shown()).toEqual(counts);
  }
  expect(all('.more')).toHaveLength(1);
});

it.each([
  [true, ['editResult'], 0],
  [false, [], 1],
])('with a result in one of two benchmarks, and the class begun: %s', async (hasBegun, buttons, notices) => {
  await show(
    hasBegun,
    { benchmark: benchmark(1), whiteboard: [], myResult: row(MEMBER) },
    { benchmark: benchmark(2), whiteboard: [] },
  );
  expect(texts('.figure')).toEqual(['01:03']);
  expect(all('.result icon-button')).toHaveLength(1);
  expect(texts('custom-color-button')).toEqual(buttons);
  expect(all('info-notice')).toHaveLength(notices);
});

it('an empty board asks for the first result', async () => {
  await show(true, { benchmark: benchmark(1), whiteboard: [] });
  expect(texts('h2, custom-color-button')).toEqual(['noresults', 'addResult']);
});
