import { inject, type ModelSignal, type Signal } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { iconSections } from '@app/shared/components/headers/icon-sections';
import { isSection } from './session-actions';

/** The sections of a view of a session. `sectionCode` is what the view shows in a `@defer` block. */
export function sessionSections(
  selectedActionId: ModelSignal<ActivityBookingAction>,
  carryOut: (action: ActivityBookingAction) => Promise<void>,
  sectionCode: Partial<Record<ActivityBookingAction, () => Promise<unknown>>> = {},
): Signal<ActivityBookingAction> {
  const dialogService = inject(DialogService);
  const sessionRecords = inject(SessionRecords);
  return iconSections(selectedActionId, async (action) => {
    if (!isSection(action)) return carryOut(action);
    if (action === ActivityBookingAction.GO_USERS && !sessionRecords.member()?.privacySettings.showName) {
      await dialogService.open(() => import('@app/shared/dialogs/players-warning.dialog').then((m) => m.PlayersWarningDialog));
      return undefined;
    }
    await sectionCode[action]?.();
    return action;
  });
}
