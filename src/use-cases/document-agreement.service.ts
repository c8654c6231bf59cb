import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import { ErrorTextService } from './error-text.service';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';

/** What accepting and signing documents have in common. */
@Service()
export class DocumentAgreementService {
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);

  async send(url: string, idDocuments: readonly number[], params: ApiParams = {}): Promise<UseCaseResult> {
    const documents = Object.fromEntries(idDocuments.map((id, index) => [`ids_documents[${index}]`, id]));
    const reply = await firstValueFrom(this.authService.changeAsMember(url, { ...params, ...documents }));
    if (!reply) return NO_ANSWER;
    const error = replyError(reply);
    if (!error) return { success: ResponseStatus.SUCCESS };
    return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.', error) };
  }
}
