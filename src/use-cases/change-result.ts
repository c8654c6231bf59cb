import { ResponseStatus } from '@app/models/common/enumerations';
import type { Reply } from '@app/models/common/reply';
import { replyError } from '@app/models/common/reply-error';
import type { ErrorTextService } from './error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/** A refusal has a message, its code behind `keyStart`. Without an answer there is none: the server may have done it. */
export function changeResult(reply: Reply | null, errorTextService: ErrorTextService, keyStart = 'error.'): UseCaseResult {
  if (!reply) return { success: ResponseStatus.API_ERROR };
  const error = replyError(reply);
  if (!error) return { success: ResponseStatus.SUCCESS };
  return { success: ResponseStatus.API_ERROR, message: errorTextService.getErrorText(keyStart, error) };
}
