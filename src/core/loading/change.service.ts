import { inject, Service } from '@angular/core';
import { ResponseStatus } from '@app/models/common/enumerations';
import { isNoAnswer, NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';
import { TranslateService } from '@ngx-translate/core';
import type { ObservableInput } from 'rxjs';
import { LONGEST_WAIT } from '../api/api.service';
import { DialogService } from '../feedback/dialog.service';
import { LoaderService } from '../feedback/loader.service';
import { whileLoading } from '../feedback/with-loader';
import { entryPointSession } from '../storage/entry-point-session';
import { sessionIdentity } from '../storage/session-identity';
import { steadyNow } from '../time/steady-now';
import { glance, recordChange } from './changes';

export interface Change<T> {
  /** Sends it, or opens the payment page. */
  request: () => Promise<UseCaseResult>;
  /** Asks how the thing stands; null: no answer. */
  look: () => ObservableInput<T | null>;
  /** Gives what the lost answer would have said; null: nothing has changed. */
  found: (now: T) => UseCaseResult | null;
  /** What the member reads who gives up looking. */
  unclear?: string;
}

/** What books, pays, leaves or sends ends with the member knowing how it stands, also when no answer came. */
@Service()
export class ChangeService {
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly translateService = inject(TranslateService);

  /** `isOpen` in the result: it was not done, or the member gave up looking. */
  async run<T>({ request, look, found, unclear = 'change_unclear' }: Change<T>): Promise<UseCaseResult> {
    const [session, sentAt] = [currentSession(), steadyNow()];
    const result = await recordChange(request);
    if (!isNoAnswer(result)) return result;
    // Who has signed in since then is told nothing.
    const isOver = () => currentSession() !== session;
    // A server that let the time run out may still be at it: what is not done yet may be done a moment later.
    let isProof = steadyNow() - sentAt < LONGEST_WAIT * 0.9;
    for (let longest: number | undefined; ; longest = LONGEST_WAIT) {
      const now = isOver() ? null : await whileLoading(this.loaderService, () => glance(look, longest));
      if (isOver()) return { success: ResponseStatus.PROCESS_CANCELLED };
      const outcome = now === null ? null : found(now);
      if (outcome) return outcome;
      if (now !== null && isProof) return this.leaveOpen('error.8');
      const question = this.translateService.instant('change_not_checked');
      if (!(await this.dialogService.showConfirmationMessage(question, 'no_answer', 'look_again', 'close'))) {
        return this.leaveOpen(unclear);
      }
      isProof = true;
    }
  }

  private leaveOpen(key: string): UseCaseResult {
    return { ...NO_ANSWER, message: this.translateService.instant(key), isOpen: true };
  }
}

/** On a public page somebody else has a session than the member of the device. */
const currentSession = (): string => [sessionIdentity.current, entryPointSession.get()?.token].join();
