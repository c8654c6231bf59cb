import { inject, Service } from '@angular/core';
import { ResponseStatus } from '@app/models/common/enumerations';
import { type CenterDocument, DocumentSignType } from '@app/models/documents/document';
import { AcceptDocumentCase } from './accept-document.case';
import { SignDocumentCase } from './sign-document.case';
import type { UseCaseResult } from './use-case-result';

/** Signs or accepts documents, each as it asks, with one signature for all. What is only to be read needs no request. */
@Service()
export class AgreeDocumentsCase {
  private readonly acceptDocumentCase = inject(AcceptDocumentCase);
  private readonly signDocumentCase = inject(SignDocumentCase);

  /** A success only when all of it succeeded, else the first reason that was given. */
  async execute(
    documents: readonly Pick<CenterDocument, 'id' | 'signType'>[],
    signature: string,
    waitForPayment = false,
  ): Promise<UseCaseResult> {
    const idsOf = (wanted: DocumentSignType) => documents.filter(({ signType }) => signType === wanted).map(({ id }) => id);
    const idsToSign = idsOf(DocumentSignType.MUST_BE_SIGNED);
    const idsToAccept = idsOf(DocumentSignType.ONLY_ACCEPT);
    const results = await Promise.all([
      ...(idsToSign.length ? [this.signDocumentCase.execute(signature, idsToSign, waitForPayment)] : []),
      ...(idsToAccept.length ? [this.acceptDocumentCase.execute(idsToAccept)] : []),
    ]);
    const failures = results.filter(({ success }) => success !== ResponseStatus.SUCCESS);
    if (!failures.length) return { success: ResponseStatus.SUCCESS };
    return failures.find(({ message }) => message) ?? failures[0]!;
  }
}
