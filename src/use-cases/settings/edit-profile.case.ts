import { inject, Service } from '@angular/core';
import type { ApiParams } from '@app/core/api/request-encoding';
import { AccountsService, isSameName } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { UsersService } from '@app/services/users/users.service';
import type { FieldValue } from '@app/shared/forms/custom-form-options';
import { TranslateService } from '@ngx-translate/core';

/** Saves what the centre knows of the member. */
@Service()
export class EditProfileCase {
  private readonly accountsService = inject(AccountsService);
  private readonly biometricsService = inject(BiometricsService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);
  private readonly usersService = inject(UsersService);

  /** The values that the member has changed, keyed "fields[5]". Without any there is nothing to send. */
  async execute(values: ApiParams): Promise<Sent> {
    if (!Object.keys(values).length) return this.saved();
    const session = sessionIdentity.current;
    const result = await this.usersService.editUser(values);
    if (session !== sessionIdentity.current) return { success: ResponseStatus.PROCESS_CANCELLED };
    // Without an answer the e-mail address may have changed too.
    await this.rememberUsername();
    return result;
  }

  /**
   * What the lost answer would have said: the values that were sent stand there now. Another difference to those before may come from
   * another device; to send them once more does no harm.
   */
  found(now: readonly FieldValue[], sent: ApiParams): UseCaseResult | null {
    const valueOf = (key: string) => now.find(({ idField }) => key === `fields[${idField}]`)?.value ?? '';
    return Object.entries(sent).every(([key, value]) => String(valueOf(key)) === String(value)) ? this.saved() : null;
  }

  private saved(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('success.forms.userDataSaved') };
  }

  /** Who signed in with an e-mail address that has changed could not sign in again. */
  async rememberUsername(): Promise<void> {
    const credentials = this.loggedSessionService.getMyCredentialsFromCache();
    const usernameOrEmail = this.loggedSessionService.getMyParentAccountUsername();
    if (!credentials || !usernameOrEmail || isSameName(credentials.usernameOrEmail, usernameOrEmail)) return;
    const renamed = { ...credentials, usernameOrEmail };
    this.loggedSessionService.setMyCredentials(renamed);
    this.accountsService.updateAccount(usernameOrEmail, { credentials: renamed });
    await this.biometricsService.followChange(credentials);
  }
}
