import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { DocumentAgreementService } from './document-agreement.service';
import type { Sent } from '@app/models/common/use-case-result';

@Service()
export class SignDocumentCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly documentAgreementService = inject(DocumentAgreementService);

  /** The signature is a PNG picture as data address. A membership's document also waits for the membership to be paid. */
  execute(signature: string, idDocuments: readonly number[], waitForPayment: boolean): Promise<Sent> {
    return this.documentAgreementService.send(this.apiRoutes.signDocumentUrl(), idDocuments, {
      signature_capture: signature,
      wait_for_payment: waitForPayment,
    });
  }
}
