import { load, type Load } from './load';
import { hasCome } from './missing-code';

/**
 * Code of a template's `@defer (when part.value())`, requested once it is needed: `loadPart(() => this.isEmpty(), () => import('./form'))`.
 * A `load-state` then says in its place that it has not come.
 */
export function loadPart(isNeeded: () => boolean, request: () => Promise<unknown>): Load<true> {
  return load({
    params: () => isNeeded() || undefined,
    ask: async () => (await hasCome(request())) || null,
    once: true,
  });
}
