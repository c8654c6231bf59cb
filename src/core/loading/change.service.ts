import { inject, Service } from '@angular/core';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, NOT_DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { TranslateService } from '@ngx-translate/core';
import type { ObservableInput } from 'rxjs';
import { LONGEST_WAIT } from '../api/api.service';
import { DialogService } from '../feedback/dialog.service';
import { LoaderService } from '../feedback/loader.service';
import { ToasterService } from '../feedback/toaster.service';
import { whileLoading } from '../feedback/with-loader';
import { entryPointSession } from '../storage/entry-point-session';
import { sessionIdentity } from '../storage/session-identity';
import { steadyNow } from '../time/steady-now';
import { glance, recordChange } from './changes';

/** In ms, for a server whose connection broke. */
const TIME_TO_FINISH = 3000;

export interface Change<T> {
  /** Sends it, or opens the payment page. Null: time alone may have changed it, and the member has nothing to answer for. */
  request: (() => Promise<Sent>) | null;
  /** Asks how the thing stands; null: no answer. */
  look: () => ObservableInput<T | null>;
  /** Gives what the lost answer would have said; null: nothing has changed. */
  found: (now: T) => UseCaseResult | null;
  /** What follows for the member while nobody knows: the key of a text. */
  unclear?: string;
  /** The page shows that it is on its way, and the member goes on meanwhile: no overlay takes the focus. */
  isAside?: boolean;
}

/** What books, pays, leaves or sends ends with the member knowing how it stands, also when no answer came. */
@Service()
export class ChangeService {
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  async run<T>({ request, look, found, unclear = 'change_unclear', isAside = false }: Change<T>): Promise<UseCaseResult> {
    const [session, sentAt] = [currentSession(), steadyNow()];
    const result = await recordChange(request ?? (async () => NO_ANSWER));
    if (!result.isUnanswered) return result;
    // Who has signed in since then is told nothing.
    const isOver = () => currentSession() !== session;
    // A server that let the time run out, or whose connection broke, may still be at it: what is not done yet may be done later.
    const isTimeOut = steadyNow() - sentAt >= LONGEST_WAIT * 0.9;
    let isProof = !request;
    let pause: Promise<unknown> | undefined;
    for (let longest: number | undefined; ; longest = LONGEST_WAIT) {
      const ask = async () => {
        await pause;
        return isOver() ? null : glance(look, longest);
      };
      const now = await (isAside ? ask() : whileLoading(this.loaderService, ask));
      if (isOver()) return { success: ResponseStatus.PROCESS_CANCELLED };
      const outcome = now === null ? null : found(now);
      if (outcome && (isProof || outcome.success !== ResponseStatus.API_ERROR)) return outcome;
      if (now !== null && isProof) return NOT_DONE;
      // The page says that it doesn't load.
      if (!request) return { ...NOT_DONE, isTold: true };
      if (now !== null && !isTimeOut) pause = new Promise((resolve) => setTimeout(resolve, TIME_TO_FINISH));
      else if (!(await this.askToLookAgain(unclear))) return { ...NOT_DONE, isTold: true };
      isProof = true;
    }
  }

  private askToLookAgain(unclear: string): Promise<boolean> {
    const question = ['change_not_checked', unclear].map((key) => this.translateService.instant(key)).join(' ');
    return this.dialogService.showConfirmationMessage(question, 'no_answer', 'look_again', 'close');
  }

  /** Shows what the member has to read of a result, `doneKey` for a success without a text. True when it was done. */
  tell({ isTold, message, success }: UseCaseResult, doneKey = ''): boolean {
    const isDone = success === ResponseStatus.SUCCESS;
    if (isDone && (message || doneKey)) this.toasterService.showSuccessMessage(message || doneKey, !message);
    // An error is never passed over because its text is missing.
    if (!isDone && !isTold && (message || success === ResponseStatus.API_ERROR))
      this.toasterService.showErrorMessage(message, false);
    return isDone;
  }
}

/** On a public page somebody else has a session than the member of the device. */
export const currentSession = (): string => [sessionIdentity.current, entryPointSession.get()?.token].join();
