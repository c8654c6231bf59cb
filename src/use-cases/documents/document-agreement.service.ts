import { inject, Service } from '@angular/core';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import type { Sent } from '@app/models/common/use-case-result';

/** What accepting and signing documents have in common. */
@Service()
export class DocumentAgreementService {
  private readonly authService = inject(AuthService);

  send(url: string, idDocuments: readonly number[], params: ApiParams = {}): Promise<Sent> {
    const documents = Object.fromEntries(idDocuments.map((id, index) => [`ids_documents[${index}]`, id]));
    return this.authService.send(url, { ...params, ...documents });
  }
}
