import { computed, DestroyRef, ElementRef, inject, linkedSignal, type Signal, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { defer, from, map, type ObservableInput } from 'rxjs';

/** What a page has asked for. `load-state` shows how it stands. */
export interface Load<T> {
  /** The newest answer. A reload keeps it, also when it fails; other params drop it. */
  readonly value: Signal<T | undefined>;
  readonly isLoading: Signal<boolean>;
  /** The newest request ended without an answer. */
  readonly hasFailed: Signal<boolean>;
  /** Asks again; what is still under way is dropped. */
  reload(): void;
  /** Shows what a member has just changed, until the next answer. */
  set(value: T): void;
}

export interface LoadOptions<T, P> {
  /** Asked again whenever these change; undefined asks nothing. */
  params?: () => P | undefined;
  /** Null stands for no answer. */
  ask: (params: P) => ObservableInput<T | null>;
  /** A page that is shown again asks again; this keeps it from doing so. */
  once?: boolean;
}

/** Loads what a page or one of its parts shows, and again in another language. Only the newest answer counts. */
export function load<T, P = true>({ params, ask, once = false }: LoadOptions<T, P>): Load<T> {
  const turn = signal(0);
  // A record may change without the params that are read from it.
  const wanted = computed(params ?? (() => true as P));
  // Records carry texts of the server and of their builders.
  const language = inject(TranslateService).currentLang;
  const resource = rxResource({
    params: () => {
      const current = wanted();
      return current === undefined ? undefined : { current, turn: turn(), language: language() };
    },
    stream: ({ params: { current } }) => defer(() => from(ask(current))).pipe(map(orThrow)),
  });
  const value = linkedSignal<
    { current: P | undefined; answer: T | undefined },
    { current: P | undefined; answer: T | undefined }
  >({
    source: () => ({ current: wanted(), answer: resource.hasValue() ? (resource.value() as T) : undefined }),
    computation: ({ current, answer }, previous) => {
      const isSame = previous && previous.value.current === current;
      return { current, answer: answer === undefined && isSame ? previous.value.answer : answer };
    },
  });
  const reload = () => turn.update((count) => count + 1);
  if (!once) onPageReturn(reload);
  return {
    value: computed(() => value().answer),
    isLoading: resource.isLoading,
    hasFailed: computed(() => resource.status() === 'error'),
    reload,
    set: (answer) => value.update(({ current }) => ({ current, answer })),
  };
}

function orThrow<T>(answer: T | null): T {
  if (answer === null) throw new Error('No answer');
  return answer;
}

/**
 * The mobile kit tells the element of a page when it is left and when it is shown again. The events don't bubble, but a
 * part of the page hears them on their way down.
 */
function onPageReturn(reload: () => void): void {
  const element = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;
  if (!element) return;
  let wasLeft = false;
  const listener = ({ target, type }: Event) => {
    if (!(target as Node).contains(element)) return;
    if (wasLeft && type === 'ionViewWillEnter') reload();
    wasLeft = type === 'ionViewWillLeave';
  };
  for (const type of ['ionViewWillEnter', 'ionViewWillLeave']) {
    document.addEventListener(type, listener, true);
    inject(DestroyRef).onDestroy(() => document.removeEventListener(type, listener, true));
  }
}
