import { inject, Service } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import type { UseCaseResult } from './use-case-result';

/** What accepting and signing documents have in common. */
@Service()
export class DocumentAgreementService {
  private readonly authService = inject(AuthService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  async send(url: string, idDocuments: readonly number[], params: ApiParams = {}): Promise<UseCaseResult> {
    const { idApplication, idUser } = this.loggedSessionService.getMyIds();
    const documents = Object.fromEntries(idDocuments.map((id, index) => [`ids_documents[${index}]`, id]));
    const body = { ...params, id_user: idUser, id_application: idApplication, ...documents };
    const reply = await firstValueFrom(this.authService.callApiTokenized(url, ApiMethod.POST, body));
    if (!reply) return { success: ResponseStatus.API_ERROR };
    const error = replyError(reply);
    if (!error) return { success: ResponseStatus.SUCCESS };
    const key = `error.${error}`;
    const hasText = this.utilitiesService.checkTranslationExists(key);
    return { success: ResponseStatus.API_ERROR, message: this.translateService.instant(hasText ? key : 'error.8') };
  }
}
