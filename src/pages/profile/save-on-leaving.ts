import { inject, linkedSignal, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Action, action } from '@app/core/actions/action';
import { LONGEST_WAIT } from '@app/core/api/api.service';
import { onGoBack } from '@app/core/device/on-go-back';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ChangeService } from '@app/core/loading/change.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { contains } from '@app/use-cases/settings/settings-saver';
import { fromEvent } from 'rxjs';
import type { MySettings } from './my-settings';

/**
 * For a page whose settings are saved when it is left, once and in whatever way: by its own arrow, which gets the returned
 * action, by the device's or the browser's way back, or for another page. Who leaves the app may not come back to the page: what
 * has been changed is saved then too. What has not been loaded is not saved.
 */
export function saveOnLeaving<T>(
  { isReady, value }: MySettings<T>,
  chosen: Signal<T>,
  save: (settings: T) => Promise<UseCaseResult>,
  goBack: () => unknown,
): Action<[], void> {
  const changeService = inject(ChangeService);
  const dialogService = inject(DialogService);
  const session = sessionIdentity.current;
  /** As the server has them; undefined when that isn't known. */
  const saved = linkedSignal<T | undefined>(value);
  let isLeft = false;

  const send = async () => {
    if (!isReady() || session !== sessionIdentity.current) return;
    const settings = chosen();
    saved.set(settings);
    const result = await save(settings);
    if (result.success === ResponseStatus.API_ERROR && result.message) await dialogService.showErrorMessage(result.message);
    else changeService.tell(result);
    if (result.success !== ResponseStatus.SUCCESS) saved.set(undefined);
  };
  const sendOnce = async () => {
    if (isLeft) return;
    isLeft = true;
    await send();
  };
  const leave = action(async () => {
    // Nobody is kept here by an answer that doesn't come.
    await Promise.race([sendOnce(), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
    if (isShown()) await goBack();
  });
  const isShown = pageIsShown({ onLeave: () => void sendOnce(), onReturn: () => (isLeft = false) });
  onGoBack(leave);
  fromEvent(document, 'visibilitychange')
    .pipe(takeUntilDestroyed())
    .subscribe(() => {
      const isClosed = document.visibilityState === 'hidden' && isShown();
      if (isClosed && !contains(saved(), chosen())) void send();
    });
  return leave;
}
