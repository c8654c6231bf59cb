import { inject, linkedSignal } from '@angular/core';
import { action, type Action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ChangeService } from '@app/core/loading/change.service';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ObservableInput } from 'rxjs';

/** Covers the modal with the loading overlay while it runs. */
export function actionWithLoader<Args extends unknown[], Result>(run: (...args: Args) => Promise<Result>): Action<Args, Result> {
  const loaderService = inject(LoaderService);
  return action((...args: Args) => whileLoading(loaderService, () => run(...args)));
}

interface SavingAction extends Action<[], void> {
  /** What the last try found wrong with a field, until one of the values changes. */
  refusalOf(field: string): string;
}

/**
 * Saves the values of a modal, shows the result's message, and closes the modal when it succeeded. Without an answer `look` tells
 * what has become of it.
 */
export function savingAction<Values, T>(
  values: () => Values,
  execute: (values: Values) => Promise<Sent>,
  look: () => ObservableInput<T | null>,
  found: (now: T) => UseCaseResult | null,
): SavingAction {
  const modalElement = inject(IonModalToken);
  const changeService = inject(ChangeService);
  const refusal = linkedSignal<Values, UseCaseResult | null>({ source: values, computation: () => null });
  const save = action(async () => {
    const result = await changeService.run({ request: () => execute(values()), look, found });
    if (changeService.tell(result)) await modalElement.dismiss();
    else refusal.set(result);
  });
  const refusalOf = (field: string) => (refusal()?.refusedField === field && refusal()?.message) || '';
  return Object.assign(save, { refusalOf });
}
