import { computed, inject, linkedSignal, type Signal, signal } from '@angular/core';
import { rxResource, takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { defer, from, fromEvent, map, merge, type ObservableInput } from 'rxjs';
import { onPageReturn } from '../navigation/page-is-shown';
import { isOverlayOpen } from '../overlays/is-overlay-open';
import { sessionIdentity } from '../storage/session-identity';

/** Data that a page loads. `load-state` shows its state. */
export interface Load<T> {
  /** The last loaded value. Kept during a reload, also when that fails; cleared when the params change. */
  readonly value: Signal<T | undefined>;
  readonly isLoading: Signal<boolean>;
  /** The last request failed. */
  readonly hasFailed: Signal<boolean>;
  /** Requests the data again and cancels a pending request. */
  reload(): void;
  /** Sets the value after a change by the member, until the next reload. */
  set(value: T): void;
}

export interface LoadOptions<T, P> {
  /** A change of the params reloads the data. Undefined sends no request. */
  params?: () => P | undefined;
  /** Null means that the request failed. */
  ask: (params: P) => ObservableInput<T | null>;
  /** Does not reload when the member comes back to the page. */
  once?: boolean;
}

/** Data older than this, in ms, is loaded again when the member returns to the app, unless they are busy in a modal. */
const LONGEST_SHOWN = 30 * 60_000;

/** Another member must not see it, also when their own request fails. */
interface Shown<T, P> {
  current: P | undefined;
  session: string | null;
  answer: T | undefined;
}

/**
 * Loads the data of a page or component, and reloads it when the page is entered again, when the member returns to the app after
 * a while, and when the language changes. Replies of outdated requests are ignored.
 */
export function load<T, P = true>({ params, ask, once = false }: LoadOptions<T, P>): Load<T> {
  const turn = signal(0);
  let askedAt = 0;
  // The signals read in `params` can change without changing its result.
  const wanted = computed(params ?? (() => true as P));
  // Records contain translated texts.
  const language = inject(TranslateService).currentLang;
  const resource = rxResource({
    params: () => {
      const current = wanted();
      return current === undefined ? undefined : { current, turn: turn(), language: language() };
    },
    stream: ({ params: { current } }) =>
      defer(() => {
        askedAt = Date.now();
        return from(ask(current));
      }).pipe(map(orThrow)),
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
  const reload = () => turn.update((count) => count + 1);
  if (!once) {
    const isShown = onPageReturn(reload);
    // A device that wakes up may be connected only after a while.
    merge(fromEvent(document, 'visibilitychange'), fromEvent(window, 'online'))
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const isOld = Date.now() - askedAt > LONGEST_SHOWN;
        const isSeen = document.visibilityState === 'visible' && isShown() && !isOverlayOpen();
        if (isOld && isSeen && navigator.onLine) reload();
      });
  }
  return {
    value: computed(() => value().answer),
    isLoading: resource.isLoading,
    hasFailed: computed(() => resource.status() === 'error'),
    reload,
    set: (answer) => value.update((shown) => ({ ...shown, answer })),
  };
}

function orThrow<T>(answer: T | null): T {
  if (answer === null) throw new Error('No answer');
  return answer;
}
