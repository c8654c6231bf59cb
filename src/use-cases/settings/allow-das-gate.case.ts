import { inject, Service } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { ApplicationService } from '@app/core/session/application.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DocumentSignType } from '@app/models/documents/document';
import { DocumentService } from '@app/services/documents/documents.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { AgreeDocumentsCase } from '../documents/agree-documents.case';
import { DONE, type UseCaseResult } from '@app/models/common/use-case-result';

/** Asks for the consent without which the doors may not know the member by the face. */
@Service()
export class AllowDasGateCase {
  private readonly agreeDocumentsCase = inject(AgreeDocumentsCase);
  private readonly applicationService = inject(ApplicationService);
  private readonly documentService = inject(DocumentService);
  private readonly loaderService = inject(LoaderService);
  private readonly modalService = inject(ModalService);
  private readonly translateService = inject(TranslateService);

  async execute(termsAlreadyAccepted: boolean): Promise<UseCaseResult> {
    if (termsAlreadyAccepted) return DONE;
    const idTerms = (await firstValueFrom(this.applicationService.getApplicationData()))?.dasGateTermsId;
    if (!idTerms) return { success: ResponseStatus.API_ERROR };
    const terms = await firstValueFrom(withLoader(this.loaderService, this.documentService.getDocumentInfo(idTerms)));
    if (!terms) return { success: ResponseStatus.API_ERROR };
    const isAccepted = await this.modalService.createTermsModal(terms.content, this.translateService.instant('accept'));
    if (!isAccepted) return { success: ResponseStatus.PROCESS_CANCELLED };
    const document = { id: idTerms, signType: DocumentSignType.ONLY_ACCEPT };
    return this.agreeDocumentsCase.execute([document], '');
  }
}
