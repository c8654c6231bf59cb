import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { DocumentAgreementService } from './document-agreement.service';
import type { Sent } from '@app/models/common/use-case-result';

@Service()
export class AcceptDocumentCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly documentAgreementService = inject(DocumentAgreementService);

  execute(idDocuments: readonly number[]): Promise<Sent> {
    return this.documentAgreementService.send(this.apiRoutes.acceptDocumentUrl(), idDocuments);
  }
}
