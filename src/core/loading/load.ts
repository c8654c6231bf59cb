import { computed, inject, linkedSignal, type Signal, signal, untracked, type WritableSignal } from '@angular/core';
import { rxResource, takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { TranslateService } from '@ngx-translate/core';
import { isToday } from 'date-fns';
import { defer, from, fromEvent, map, merge, type ObservableInput, filter, type Observable, tap } from 'rxjs';
import { onPageReturn } from '../navigation/page-is-shown';
import { sessionIdentity } from '../storage/session-identity';
import { type Change, ChangeService } from './change.service';
import { changeEnded, changesMade, glance, quietly } from './changes';

/** Data that a page loads. `load-state` shows its state. */
export interface Load<T> {
  /** The last loaded value. Kept during a reload, also when that fails; cleared when the params change. */
  readonly value: Signal<T | undefined>;
  readonly isLoading: Signal<boolean>;
  /** The last request failed. */
  readonly hasFailed: Signal<boolean>;
  /**
   * The value shows how things stand: it was asked for after the member's last change, wherever that was made. False from the start
   * of a change on.
   */
  readonly isCurrent: Signal<boolean>;
  /** An `action` on it runs. */
  readonly busy: WritableSignal<boolean>;
  /** Requests the data again and cancels a pending request. */
  reload(): void;
  /** Sets the value after a change by the member, until the next reload. */
  set(value: T): void;
  /** Asks how it stands now, and shows that; null: no answer. */
  look(): Promise<T | null>;
  /**
   * Runs a request that changes what is loaded, and loads it again: `ChangeService`. `found` compares the value before and after.
   */
  change(
    run: Change<T>['request'],
    found: (now: T, before: T) => UseCaseResult | null,
    isAside?: boolean,
  ): Promise<UseCaseResult>;
}

export interface LoadOptions<T, P> {
  /** A change of the params reloads the data. Undefined sends no request. */
  params?: () => P | undefined;
  /** Null means that the request failed. */
  ask: (params: P) => ObservableInput<T | null>;
  /** Does not reload when the member comes back to the page, nor after changes made elsewhere. */
  once?: boolean;
  /** Others change it too, such as a chat: it is asked for at each return to the app. */
  live?: boolean;
}

/** Data older than this, in ms, or of another day is loaded again when the member returns to the app, and so is what failed. */
const LONGEST_SHOWN = 30 * 60_000;

/** Another member must not see it, also when their own request fails. */
interface Shown<T, P> {
  current: P | undefined;
  session: string | null;
  answer: T | undefined;
}

/**
 * Loads the data of a page or component, and reloads it when the page is entered again, when the member returns to the app after
 * a while, after each change that the member makes, and when the language changes. Replies of outdated requests are ignored.
 */
export function load<T, P = true>({ params, ask, once = false, live = false }: LoadOptions<T, P>): Load<T> {
  const turn = signal(0);
  /** The next request is one for which the member has done nothing: it shows no message when it fails. */
  let isUnasked = false;
  let askedAt = 0;
  // The signals read in `params` can change without changing its result.
  const wanted = computed(params ?? (() => true as P));
  const [changeService, translateService] = [inject(ChangeService), inject(TranslateService)];

  const isChanging = signal(false);
  const ownChange = signal(0);
  /** How many changes had been made when the value was asked for. */
  const changesSeen = signal(-1);
  const isCurrent = computed(() => !isChanging() && changesSeen() >= (once ? ownChange() : changesMade()));

  const request = (current: P): Observable<T | null> =>
    defer(() => {
      askedAt = Date.now();
      const [changes, isLook] = untracked(() => [changesMade(), changesSeen() >= 0 && !isCurrent()]);
      const answer = defer(() => from(ask(current)));
      const isQuiet = isLook || isUnasked;
      isUnasked = false;
      return (isQuiet ? quietly(answer) : answer).pipe(
        tap((reply) => {
          if (reply !== null) changesSeen.set(changes);
        }),
      );
    });

  const resource = rxResource({
    params: () => {
      const current = wanted();
      // Records contain translated texts.
      return current === undefined ? undefined : { current, turn: turn(), language: translateService.currentLang() };
    },
    stream: ({ params: { current } }) => request(current).pipe(map(orThrow)),
  });
  const value = linkedSignal<Shown<T, P>, Shown<T, P>>({
    source: () => ({
      current: wanted(),
      session: sessionIdentity.current,
      answer: resource.hasValue() ? (resource.value() as T) : undefined,
    }),
    computation: (shown, previous) => {
      const isSame = previous?.value.current === shown.current && previous?.value.session === shown.session;
      return shown.answer === undefined && isSame ? previous!.value : shown;
    },
  });
  const set = (answer: T) => value.update((shown) => ({ ...shown, answer }));

  const reload = () => turn.update((count) => count + 1);

  const look: Load<T>['look'] = async () => {
    const of = untracked(wanted)!;
    const now = await glance(() => request(of));
    if (now !== null && untracked(wanted) === of) set(now);
    return now;
  };

  const change: Load<T>['change'] = async (run, found, isAside) => {
    const { answer: before, session } = untracked(value);
    // Who is signed in now has not seen it.
    if (session !== sessionIdentity.current) return { success: ResponseStatus.PROCESS_CANCELLED };
    const of = untracked(wanted)!;
    isChanging.set(true);
    try {
      return await changeService.run<T>({
        request: run,
        look: () => request(of),
        isAside,
        found: (now) => {
          if (untracked(wanted) === of) set(now);
          return found(now, before!);
        },
      });
    } finally {
      ownChange.set(untracked(changesMade));
      isChanging.set(false);
      // An older request that is still on its way would bring back how things stood before.
      if (!untracked(isCurrent) || untracked(resource.status) !== 'resolved') reload();
    }
  };

  if (!once) {
    const isShown = onPageReturn(reload);
    /** A change of its own reloads it at its end. */
    const canReload = () => isShown() && !untracked(isChanging);
    // A device that wakes up may be connected only after a while.
    merge(fromEvent(document, 'visibilitychange'), fromEvent(window, 'online'))
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const hasFailed = untracked(resource.status) === 'error';
        const isOld = live || hasFailed || Date.now() - askedAt > LONGEST_SHOWN || !isToday(askedAt);
        if (!isOld || !canReload() || document.visibilityState !== 'visible' || !navigator.onLine) return;
        isUnasked = untracked(wanted) !== undefined;
        reload();
      });
    changeEnded.pipe(filter(canReload), takeUntilDestroyed()).subscribe(reload);
  }
  return {
    value: computed(() => value().answer),
    isLoading: resource.isLoading,
    hasFailed: computed(() => resource.status() === 'error'),
    isCurrent,
    busy: signal(false),
    reload,
    set,
    look,
    change,
  };
}

function orThrow<T>(answer: T | null): T {
  if (answer === null) throw new Error('No answer');
  return answer;
}
