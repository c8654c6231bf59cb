import { DestroyRef, effect, inject, type ModelSignal, type Signal, signal, untracked } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { isSection } from './session-actions';

/**
 * How the page of a session and its views work together. The page marks an icon, whether it was tapped or named by a
 * button of the view, and the view acts when the mark moves: it shows that section, or carries out what is no section.
 * Then the mark returns to the section that is shown. `sectionCode` is what the view shows in a `@defer` block.
 */
export function sessionSections(
  selectedActionId: ModelSignal<ActivityBookingAction>,
  carryOut: (action: ActivityBookingAction) => Promise<unknown>,
  sectionCode: Partial<Record<ActivityBookingAction, () => Promise<unknown>>> = {},
): Signal<ActivityBookingAction> {
  const destroyRef = inject(DestroyRef);
  const dialogService = inject(DialogService);
  const sessionRecords = inject(SessionRecords);
  /** A new view begins where the page says. */
  const section = signal(ActivityBookingAction.GO_HOME);
  let isFirst = true;

  const act = async (action: ActivityBookingAction) => {
    const isHidden = action === ActivityBookingAction.GO_USERS && !sessionRecords.member()?.privacySettings.showName;
    if (isSection(action) && !isHidden) {
      try {
        await sectionCode[action]?.();
        if (selectedActionId() === action) section.set(action);
      } catch (failure) {
        selectedActionId.set(section());
        throw failure;
      }
      return;
    }
    if (isHidden) {
      await dialogService.open(() => import('@app/shared/dialogs/players-warning.dialog').then((m) => m.PlayersWarningDialog));
    } else {
      await carryOut(action);
    }
    // The page may have loaded the session again, with a new view.
    if (!destroyRef.destroyed) selectedActionId.set(section());
  };

  effect(() => {
    const action = selectedActionId();
    if (isFirst) section.set(action);
    else untracked(() => void act(action));
    isFirst = false;
  });
  return section.asReadonly();
}
