import { inject, Service } from '@angular/core';
import { recordChange } from '@app/core/loading/changes';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import type { UserDetails } from '@app/models/accounts/user-details';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Reply } from '@app/models/common/reply';
import { replyError } from '@app/models/common/reply-error';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, type Observable } from 'rxjs';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/**
 * Saves settings of the member. The stored record changes only after the server has accepted them. Their page may have been left
 * when no answer comes, so the look at what has become of them is made here.
 */
@Service()
export class SettingsSaver {
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);

  /** Cancelled when the session ends meanwhile: the record then belongs to somebody else. */
  async save(
    request: Observable<Reply | null>,
    settings: Partial<UserDetails>,
    isAccepted = (reply: Reply) => !replyError(reply),
  ): Promise<UseCaseResult> {
    const session = sessionIdentity.current;
    const reply = await recordChange(() => firstValueFrom(request));
    if (reply && !isAccepted(reply)) return this.fail('data_save_error');
    const isReloaded = session === sessionIdentity.current && (await this.loggedSessionService.reloadUserDetailsData());
    if (session !== sessionIdentity.current) return { success: ResponseStatus.PROCESS_CANCELLED };
    const details = this.loggedSessionService.getMyDetails();
    if (!reply && !isReloaded) return this.fail('change_unclear');
    if (!reply && !contains(details, settings)) return this.fail('data_save_error');
    if (!isReloaded) this.loggedSessionService.setMyDetails({ ...details, ...settings } as UserDetails);
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('ok.4') };
  }

  private fail(key: string): UseCaseResult {
    return { success: ResponseStatus.API_ERROR, message: this.translateService.instant(key) };
  }
}

function contains(record: unknown, part: unknown): boolean {
  if (typeof part !== 'object' || part === null) return record === part;
  return Object.entries(part).every(([name, value]) => contains((record as Record<string, unknown>)[name], value));
}
