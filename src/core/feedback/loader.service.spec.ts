import { TestBed } from '@angular/core/testing';
import { LoadingController } from '@ionic/angular/loading-controller';
import { settle, until } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { LoaderService } from './loader.service';
import { ToasterService } from './toaster.service';

describe('LoaderService', () => {
  let loader: LoaderService;
  let history: string[];
  const showInfoMessage = vi.fn();

  beforeEach(() => {
    history = [];
    const overlay = { present: async () => void history.push('shown'), dismiss: async () => void history.push('gone') };
    TestBed.configureTestingModule({
      providers: [
        { provide: LoadingController, useValue: { create: async () => overlay } },
        { provide: ToasterService, useValue: { showInfoMessage } },
      ],
    });
    loader = TestBed.inject(LoaderService);
  });

  it('is shown and hidden when the counter returns to 0 before the overlay is created', async () => {
    loader.incrementCounter();
    loader.decrementCounter();
    await settle();
    expect(history).toEqual(['shown', 'gone']);
  });

  it('shows one overlay until all callers have finished', async () => {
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

  it('hides the overlay after a timeout, shows a toast, and appears again for later callers', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    loader.incrementCounter();
    await until(() => expect(history).toEqual(['shown']));
    vi.advanceTimersByTime(30_000);
    expect(history).toEqual(['shown', 'gone']);
    expect(showInfoMessage).toHaveBeenCalledExactlyOnceWith('takes_long');

    loader.incrementCounter();
    await until(() => expect(history).toEqual(['shown', 'gone', 'shown']));
    loader.decrementCounter();
    expect(history).toHaveLength(4);
    loader.decrementCounter();
    loader.incrementCounter();
    await until(() => expect(history).toHaveLength(5));
    loader.decrementCounter();
    vi.useRealTimers();
  });

  it('stays hidden after a decrement without an increment', async () => {
    loader.decrementCounter();
    loader.incrementCounter();
    await settle();
    expect(history).toEqual([]);
  });
});
