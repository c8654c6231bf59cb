import { computed, inject, type Signal } from '@angular/core';
import { load, type Load } from '@app/core/loading/load';
import { onPageReturn } from '@app/core/navigation/page-is-shown';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { UserDetails } from '@app/models/accounts/user-details';

export interface MySettings<T> extends Load<T> {
  /** They are as the server has them now: only then the member may change them, and they may be saved. */
  readonly isReady: Signal<boolean>;
}

/** Settings of the member, asked for on each entry: they may have been changed on another device. */
export function loadMySettings<T>(read: (member: UserDetails) => T): MySettings<T> {
  const loggedSessionService = inject(LoggedSessionService);
  const settings = load({
    ask: async () => ((await loggedSessionService.reloadUserDetailsData()) ? read(loggedSessionService.getMyDetails()) : null),
    once: true,
  });
  onPageReturn(settings.reload);
  const isReady = computed(() => settings.value() !== undefined && !settings.isLoading() && !settings.hasFailed());
  return { ...settings, isReady };
}
