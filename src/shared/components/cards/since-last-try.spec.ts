import { TestBed } from '@angular/core/testing';
import { type NewThing, UnfinishedService } from '@app/core/loading/unfinished.service';
import { provideCore, signIn } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { SinceLastTryComponent } from './since-last-try.component';

let mine: number[] | null;
const thing: NewThing = { kind: 'pack', list: () => of(mine && mine.map((id) => ({ id }))), describe: ({ id }) => `Pack ${id}` };

beforeEach(() => {
  Element.prototype.scrollIntoView = vi.fn();
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  vi.spyOn(TestBed.inject(UnfinishedService), 'openSince').mockReturnValue(1);
  vi.spyOn(TestBed.inject(UnfinishedService), 'findNews').mockImplementation(
    async () => mine && (mine.map((id) => ({ id })) as never),
  );
});

it('stops a tap for each piece of news once, and once when nobody can say', async () => {
  mine = [];
  const fixture = TestBed.createComponent(SinceLastTryComponent);
  fixture.componentRef.setInput('of', thing);
  await fixture.whenStable();
  const text = () => (fixture.nativeElement as HTMLElement).textContent.trim();
  const readIt = () => new Promise((resolve) => setTimeout(resolve, 1100));
  const tap = async () => [await fixture.componentInstance.letsGoOn(), (await fixture.whenStable(), text())];
  expect(await tap()).toEqual([true, '']);
  mine = [2];
  expect(await tap()).toEqual([false, 'since_last_try.pack\nPack 2']);
  await readIt();
  expect(await tap()).toEqual([true, 'since_last_try.pack\nPack 2']);
  mine = [2, 3];
  expect(await tap()).toEqual([false, 'since_last_try.pack\nPack 2\nPack 3']);
  mine = null;
  expect((await tap())[0]).toBe(false);
  expect((await tap())[0]).toBe(true);
});
