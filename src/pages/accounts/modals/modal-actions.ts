import { inject } from '@angular/core';
import { action, type Action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ToasterService } from '@app/core/feedback/toaster.service';
import type { Load } from '@app/core/loading/load';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/** Covers the modal with the loading overlay while it runs. */
export function actionWithLoader<Args extends unknown[], Result>(run: (...args: Args) => Promise<Result>): Action<Args, Result> {
  const loaderService = inject(LoaderService);
  return action((...args: Args) => whileLoading(loaderService, () => run(...args)));
}

/**
 * Saves the one thing that a modal changes, shows the result's message, and closes the modal when it succeeded. Without an answer
 * `look` tells what has become of it.
 */
export function savingAction<T>(
  execute: () => Promise<UseCaseResult>,
  look: Load<T>,
  found: (now: T) => UseCaseResult | null,
): Action<[], void> {
  const modalElement = inject(IonModalToken);
  const toasterService = inject(ToasterService);
  const loaderService = inject(LoaderService);
  return action(async () => {
    const { message, success } = await look.change(() => whileLoading(loaderService, execute), found);
    if (success === ResponseStatus.SUCCESS) {
      if (message) toasterService.showSuccessMessage(message, false);
      await modalElement.dismiss();
    } else if (message) {
      toasterService.showErrorMessage(message, false);
    }
  });
}
