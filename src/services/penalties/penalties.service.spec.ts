import { TestBed } from '@angular/core/testing';
import { StorageKey } from '@app/core/storage/storage-key';
import { answer, provideCore, signIn } from '@app/testing/core';
import { beforeEach, expect, it } from 'vitest';
import { type ApplicationPenalty, PenaltiesService } from './penalties.service';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it("keeps the centre's penalties for a day, and no lost answer", () => {
  const answers: (ApplicationPenalty[] | null)[] = [];
  const ask = () =>
    TestBed.inject(PenaltiesService)
      .getApplicationPenalties()
      .subscribe((list) => answers.push(list));
  ask();
  answer('application/getPenalties.php', null, 500);
  ask();
  answer('application/getPenalties.php', { status: 200, data: [{ id_penalty: '4', name_penalty: 'Late' }] });
  ask();
  const late = [{ id: 4, name: 'Late' }];
  expect(answers).toEqual([null, late, late]);

  const stored = { data: late, timestamp: new Date(Date.now() - 25 * 3_600_000).toISOString() };
  localStorage.setItem(StorageKey.APP_PENALTIES, JSON.stringify(stored));
  ask();
  answer('application/getPenalties.php', { status: 200, data: [] });
  expect(answers.at(-1)).toEqual([]);
});
