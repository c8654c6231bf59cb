import { inject, Service } from '@angular/core';
import { AuthService } from '@app/core/api/auth.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ChangeService } from '@app/core/loading/change.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import type { UserDetails } from '@app/models/accounts/user-details';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { TranslateService } from '@ngx-translate/core';

/** Saves settings of the member. The stored record changes only after the server has accepted them. */
@Service()
export class SettingsSaver {
  private readonly authService = inject(AuthService);
  private readonly changeService = inject(ChangeService);
  private readonly loaderService = inject(LoaderService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);

  /** The rest is what `send` takes. Cancelled when the session ends meanwhile: the record then belongs to somebody else. */
  save(settings: Partial<UserDetails>, ...request: Parameters<AuthService['send']>): Promise<UseCaseResult> {
    const session = sessionIdentity.current;
    const saved = { success: ResponseStatus.SUCCESS, message: this.translateService.instant('ok.4') };
    const refused = { success: ResponseStatus.API_ERROR, message: this.translateService.instant('data_save_error') };
    const look = async () =>
      (await this.loggedSessionService.reloadUserDetailsData()) ? this.loggedSessionService.getMyDetails() : null;
    return this.changeService.run<UserDetails>({
      request: async () => {
        const result = await this.authService.send(...request);
        if (result.success !== ResponseStatus.SUCCESS) return result.message ? refused : result;
        const isLoaded = await whileLoading(this.loaderService, look);
        if (session !== sessionIdentity.current) return { success: ResponseStatus.PROCESS_CANCELLED };
        const details = this.loggedSessionService.getMyDetails();
        if (!isLoaded) this.loggedSessionService.setMyDetails({ ...details, ...settings } as UserDetails);
        return saved;
      },
      look,
      found: (now) => (contains(now, settings) ? saved : refused),
    });
  }
}

/** All that the part says is true of the record too. */
export function contains(record: unknown, part: unknown): boolean {
  if (typeof part !== 'object' || part === null) return record === part;
  return Object.entries(part).every(([name, value]) => contains((record as Record<string, unknown> | undefined)?.[name], value));
}
