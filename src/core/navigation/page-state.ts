import { inject, type Signal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';
import { RoutingService, type StateKey, type StateWith } from './routing.service';

/**
 * The navigation state with which this page was opened. A page stays in the stack and is shown again by its address:
 * opened with another state, it follows. Without the keys that it needs, the member goes back.
 */
export function pageState<Key extends StateKey>(...keys: Key[]): Signal<StateWith<Key> | undefined> {
  const state = followState(keys, (next, current) => next ?? current);
  if (!state()) inject(RoutingService).defaultProcessForParamMissingError();
  return state;
}

/** For a page that can also be opened without these keys: undefined then. */
export function optionalPageState<Key extends StateKey>(...keys: Key[]): Signal<StateWith<Key> | undefined> {
  return followState(keys, (next) => next);
}

function followState<Key extends StateKey>(
  keys: Key[],
  choose: <State>(next: State | undefined, current: State | undefined) => State | undefined,
): Signal<StateWith<Key> | undefined> {
  const router = inject(Router);
  const routingService = inject(RoutingService);
  const path = () => pathOf(router.currentNavigation()?.finalUrl?.toString() ?? router.url);

  const ownPath = path();
  const state = signal(routingService.readState<StateWith<Key>>(keys), {
    equal: (one, other) => keys.every((key) => isSame(one?.[key], other?.[key])),
  });
  router.events
    .pipe(
      filter((event) => event instanceof NavigationEnd),
      takeUntilDestroyed(),
    )
    .subscribe(() => {
      if (path() === ownPath) state.update((current) => choose(routingService.readState<StateWith<Key>>(keys), current));
    });
  return state.asReadonly();
}

function pathOf(url: string): string {
  return url.split(/[?#]/)[0]!;
}

/** The browser's history returns copies without methods: an equal copy must not replace the original record. */
function isSame(one: unknown, other: unknown): boolean {
  return Object.is(one, other) || JSON.stringify(one) === JSON.stringify(other);
}
