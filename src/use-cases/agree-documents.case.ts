import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { ResponseStatus } from '@app/models/common/enumerations';
import { type CenterDocument, DocumentSignType } from '@app/models/documents/document';
import { DocumentService } from '@app/services/documents/documents.service';
import { AcceptDocumentCase } from './accept-document.case';
import { SignDocumentCase } from './sign-document.case';
import type { UseCaseResult } from '@app/models/common/use-case-result';

export interface AgreementResult<Document> extends UseCaseResult {
  /** What is still to be agreed to: a further try sends only this. */
  open: Document[];
}

/** Signs or accepts documents, each as it asks, with one signature for all. What is only to be read needs no request. */
@Service()
export class AgreeDocumentsCase {
  private readonly acceptDocumentCase = inject(AcceptDocumentCase);
  private readonly documentService = inject(DocumentService);
  private readonly signDocumentCase = inject(SignDocumentCase);

  /** A success only when all of it succeeded, else with the first reason that was given. */
  async execute<Document extends CenterDocument>(
    documents: readonly Document[],
    signature: string,
    waitForPayment = false,
  ): Promise<AgreementResult<Document>> {
    const session = sessionIdentity.current;
    const requests = [
      {
        type: DocumentSignType.MUST_BE_SIGNED,
        send: (ids: number[]) => this.signDocumentCase.execute(signature, ids, waitForPayment),
      },
      { type: DocumentSignType.ONLY_ACCEPT, send: (ids: number[]) => this.acceptDocumentCase.execute(ids) },
    ].map(async ({ type, send }) => {
      const group = documents.filter(({ signType }) => signType === type);
      return { group, result: group.length ? await send(group.map(({ id }) => id)) : { success: ResponseStatus.SUCCESS } };
    });
    const failures = (await Promise.all(requests)).filter(({ result }) => result.success !== ResponseStatus.SUCCESS);
    const isUnanswered = failures.some(({ result }) => !result.message);
    // A signature that waits for a payment is not in the member's documents yet.
    const agreed = isUnanswered && !waitForPayment && session === sessionIdentity.current ? await this.getAgreedIds() : [];
    const stillOpen = failures
      .map(({ group, result }) => ({ message: result.message, group: group.filter(({ id }) => !agreed.includes(id)) }))
      .filter(({ group }) => group.length);
    return {
      success: stillOpen.length ? ResponseStatus.API_ERROR : ResponseStatus.SUCCESS,
      message: stillOpen.find(({ message }) => message)?.message,
      open: stillOpen.flatMap(({ group }) => group),
    };
  }

  /** A request without an answer may have been carried out. */
  private async getAgreedIds(): Promise<number[]> {
    const documents = (await firstValueFrom(this.documentService.getUserDocuments())) ?? [];
    return documents.filter(({ isPending }) => !isPending).map(({ idDocument }) => idDocument);
  }
}
