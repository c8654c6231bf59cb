import { inject } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/use-cases/use-case-result';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/** Runs a step under the loading overlay. That takes a moment to cover the button: a second tap until then does nothing. */
export function injectOverlaidStep(): <T>(step: () => Promise<T>) => Promise<T | undefined> {
  const loaderService = inject(LoaderService);
  let isRunning = false;
  return async (step) => {
    if (isRunning) return undefined;
    isRunning = true;
    loaderService.incrementCounter();
    try {
      return await step();
    } finally {
      loaderService.decrementCounter();
      isRunning = false;
    }
  };
}

/** The one thing that a modal saves: it tells how that went, and closes when it went well. */
export function injectSavingStep(): (step: () => Promise<UseCaseResult>) => Promise<void> {
  const modalElement = inject(IonModalToken);
  const runOverlaid = injectOverlaidStep();
  const toasterService = inject(ToasterService);
  return async (step) => {
    const result = await runOverlaid(step);
    if (result?.success === ResponseStatus.SUCCESS) {
      if (result.message) toasterService.showSuccessMessage(result.message, false);
      await modalElement.dismiss();
    } else if (result?.message) {
      toasterService.showErrorMessage(result.message, false);
    }
  };
}
