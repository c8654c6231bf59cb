import { inject } from '@angular/core';
import { ResponseStatus } from '@app/models/common/enumerations';
import { isNoAnswer, NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';
import { defer, firstValueFrom } from 'rxjs';
import { LoaderService } from '../feedback/loader.service';
import { whileLoading } from '../feedback/with-loader';
import { quietly } from './changes';
import type { Load } from './load';
import { loadAfterChange } from './load-after-change';

export interface MakeResult<Made> extends UseCaseResult {
  /** What was made. */
  made?: Made;
}

export interface MakeOnce<Wish, Made> {
  (wish: Wish, request: () => Promise<MakeResult<Made>>): Promise<MakeResult<Made>>;
  /** For the `load-state` that offers to look again. */
  readonly look: Load<Made | false>;
}

/**
 * Makes something new that costs, such as a booking, no more than once. Without an answer `find` looks for it; false: there is none.
 * Before the next try it looks again, since a slow server may have made it meanwhile.
 */
export function makeOnce<Wish, Made>(find: (wish: Wish) => Promise<Made | false | null>): MakeOnce<Wish, Made> {
  const loaderService = inject(LoaderService);
  let unanswered: Wish | null = null;
  const findEarlier = async () => (unanswered === null ? false : find(unanswered));
  const look = loadAfterChange(findEarlier);

  const make = async (wish: Wish, request: () => Promise<MakeResult<Made>>): Promise<MakeResult<Made>> => {
    const tryOnce = async (): Promise<MakeResult<Made>> => {
      const earlier = await firstValueFrom(quietly(defer(findEarlier)));
      if (earlier === null) return NO_ANSWER;
      if (earlier) return { success: ResponseStatus.SUCCESS, made: earlier };
      unanswered = wish;
      const result = await request();
      if (!isNoAnswer(result)) unanswered = null;
      return result;
    };
    const found = (made: Made | false) => (made ? { success: ResponseStatus.SUCCESS, made } : null);
    const result: MakeResult<Made> = await look.change(() => whileLoading(loaderService, tryOnce), found);
    if (result.made) unanswered = null;
    return result;
  };
  return Object.assign(make, { look });
}
