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
 * action, by the device's or the browser's way back, for another page, or with the whole app, since the member may not come back.
 * What was not changed here is not saved: it may have been changed on another device meanwhile.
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
    const settings = chosen();
    if (!isReady() || session !== sessionIdentity.current || contains(saved(), settings)) return;
    saved.set(settings);
    let isSaved = false;
    try {
      const result = await save(settings);
      isSaved = result.success === ResponseStatus.SUCCESS;
      if (result.success === ResponseStatus.API_ERROR && result.message) await dialogService.showErrorMessage(result.message);
      else changeService.tell(result);
    } finally {
      if (!isSaved) saved.set(undefined);
    }
  };
  const sendOnce = async () => {
    if (isLeft) return;
    isLeft = true;
    await send();
  };
  const leave = action(async () => {
    try {
      // Nobody is kept here by an answer that doesn't come, nor by a dialog that can't be loaded without a connection.
      await Promise.race([sendOnce(), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
    } finally {
      if (isShown()) await goBack();
    }
  });
  const isShown = pageIsShown({ onLeave: () => void sendOnce(), onReturn: () => (isLeft = false) });
  onGoBack(leave);
  fromEvent(document, 'visibilitychange')
    .pipe(takeUntilDestroyed())
    .subscribe(() => {
      if (document.visibilityState === 'hidden' && isShown()) void send();
    });
  return leave;
}
