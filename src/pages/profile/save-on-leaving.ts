import { inject } from '@angular/core';
import { type Action, action } from '@app/core/actions/action';
import { LONGEST_WAIT } from '@app/core/api/api.service';
import { onGoBack } from '@app/core/device/on-go-back';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ChangeService } from '@app/core/loading/change.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import type { MySettings } from './my-settings';

/**
 * For a page whose settings are saved when it is left, once and in whatever way: by its own arrow, which gets the returned
 * action, by the device's or the browser's way back, or for another page. What has not been loaded is not saved.
 */
export function saveOnLeaving(
  { isReady }: MySettings<unknown>,
  save: () => Promise<UseCaseResult>,
  goBack: () => unknown,
): Action<[], void> {
  const changeService = inject(ChangeService);
  const dialogService = inject(DialogService);
  const session = sessionIdentity.current;
  let isSaved = false;

  const saveOnce = async () => {
    if (isSaved || !isReady() || session !== sessionIdentity.current) return;
    isSaved = true;
    const result = await save();
    if (result.success === ResponseStatus.API_ERROR && result.message) await dialogService.showErrorMessage(result.message);
    else changeService.tell(result);
  };
  const leave = action(async () => {
    // Nobody is kept here by an answer that doesn't come.
    await Promise.race([saveOnce(), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
    if (isShown()) await goBack();
  });
  const isShown = pageIsShown({ onLeave: () => void saveOnce(), onReturn: () => (isSaved = false) });
  onGoBack(leave);
  return leave;
}
