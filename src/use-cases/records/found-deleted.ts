import { DONE, type UseCaseResult } from '@app/models/common/use-case-result';

/** What the lost answer to a deletion would have said, told by the results as they stand. */
export function foundDeleted(now: readonly { id: number }[], id: number): UseCaseResult | null {
  return now.some((result) => result.id === id) ? null : DONE;
}
