import { TestBed } from '@angular/core/testing';
import { LoadingController } from '@ionic/angular/loading-controller';
import { settle } from '@app/testing/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { LoaderService } from './loader.service';

describe('LoaderService', () => {
  let loader: LoaderService;
  let history: string[];

  beforeEach(() => {
    history = [];
    const overlay = { present: async () => void history.push('shown'), dismiss: async () => void history.push('gone') };
    TestBed.configureTestingModule({
      providers: [{ provide: LoadingController, useValue: { create: async () => overlay } }],
    });
    loader = TestBed.inject(LoaderService);
  });

  it('comes and goes when the work ends before it is on the screen', async () => {
    loader.incrementCounter();
    loader.decrementCounter();
    await settle();
    expect(history).toEqual(['shown', 'gone']);
  });

  it('stays once for all that is busy', async () => {
    loader.incrementCounter();
    loader.incrementCounter();
    loader.decrementCounter();
    await settle();
    loader.incrementCounter();
    loader.decrementCounter();
    expect(history).toEqual(['shown']);
    loader.decrementCounter();
    expect(history).toEqual(['shown', 'gone']);
  });

  it('shows nothing for an increment that a stray decrement has taken', async () => {
    loader.decrementCounter();
    loader.incrementCounter();
    await settle();
    expect(history).toEqual([]);
  });
});
