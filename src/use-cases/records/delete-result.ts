import type { Reply } from '@app/models/common/reply';
import { changeResult } from '../change-result';
import type { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';

export interface ResultToDelete {
  id: number;
  send: () => Promise<Reply | null>;
  /** The results as they stand; null without an answer. */
  load: () => Promise<{ id: number }[] | null>;
  errorTextService: ErrorTextService;
}

/** Without an answer, the server's list tells whether the result is gone. */
export async function deleteResult({ id, send, load, errorTextService }: ResultToDelete): Promise<UseCaseResult> {
  const reply = await send();
  const isGone = !reply && (await load())?.every((result) => result.id !== id);
  return changeResult(isGone ? {} : reply, errorTextService);
}
