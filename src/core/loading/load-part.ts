import { load, type Load } from './load';

/**
 * Code of a template's `@defer (when part.value())`, requested once it is needed: `loadPart(() => this.isEmpty(), () => import('./form'))`.
 * Angular never tries a failed `@defer` again; this can be tried again in a `load-state`.
 */
export function loadPart(isNeeded: () => boolean, request: () => Promise<unknown>): Load<true> {
  return load({
    params: () => isNeeded() || undefined,
    ask: () =>
      request().then(
        () => true as const,
        () => null,
      ),
    once: true,
  });
}
