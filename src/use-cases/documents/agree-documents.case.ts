import { inject, Service } from '@angular/core';
import { ChangeService } from '@app/core/loading/change.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DONE, NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { type CenterDocument, DocumentSignType, type UserDocument } from '@app/models/documents/document';
import { DocumentService } from '@app/services/documents/documents.service';
import { TranslateService } from '@ngx-translate/core';
import { AcceptDocumentCase } from './accept-document.case';
import { SignDocumentCase } from './sign-document.case';

export interface AgreementResult<Document> extends UseCaseResult {
  /** What is still to be agreed to: a further try sends only this. */
  open: Document[];
  /** What the server said of a part of it, when another part got no answer. */
  refusal?: UseCaseResult;
}

/** Signs or accepts documents, each as it asks, with one signature for all. What is only to be read needs no request. */
@Service()
export class AgreeDocumentsCase {
  private readonly acceptDocumentCase = inject(AcceptDocumentCase);
  private readonly changeService = inject(ChangeService);
  private readonly documentService = inject(DocumentService);
  private readonly signDocumentCase = inject(SignDocumentCase);
  private readonly translateService = inject(TranslateService);

  /** A success only when all of it succeeded, else with the first reason that was given. */
  async execute<Document extends CenterDocument>(
    documents: readonly Document[],
    signature: string,
    waitForPayment = false,
  ): Promise<AgreementResult<Document>> {
    let sent!: Sent<AgreementResult<Document>>;
    const result = await this.changeService.run<UserDocument[]>({
      request: async () => (sent = await this.send(documents, signature, waitForPayment)),
      look: () => this.documentService.getUserDocuments(),
      found: (now) => this.found(sent, now),
    });
    return { open: sent.open, ...result };
  }

  /** When something got no answer, `found` tells a refusal of the rest. */
  private async send<Document extends CenterDocument>(
    documents: readonly Document[],
    signature: string,
    waitForPayment: boolean,
  ): Promise<Sent<AgreementResult<Document>>> {
    const requests = [
      {
        type: DocumentSignType.MUST_BE_SIGNED,
        send: (ids: number[]) => this.signDocumentCase.execute(signature, ids, waitForPayment),
      },
      { type: DocumentSignType.ONLY_ACCEPT, send: (ids: number[]) => this.acceptDocumentCase.execute(ids) },
    ].map(async ({ type, send }) => {
      const group = documents.filter(({ signType }) => signType === type);
      return { group, result: group.length ? await send(group.map(({ id }) => id)) : DONE };
    });
    const failures = (await Promise.all(requests)).filter(({ result }) => result.success !== ResponseStatus.SUCCESS);
    const open = failures.flatMap(({ group }) => group);
    if (!open.length) return { ...DONE, open };
    const refusals = failures.map(({ result }) => result).filter((result) => !result.isUnanswered);
    if (refusals.length === failures.length) return { ...refusals[0]!, open };
    // A signature that waits for a payment is not among the member's documents yet: it can only be given again.
    if (waitForPayment)
      return { success: ResponseStatus.API_ERROR, message: this.translateService.instant('repeat_is_safe'), open };
    return { ...NO_ANSWER, refusal: refusals[0], open };
  }

  /** What the lost answers would have said, told by the member's documents as they stand. */
  private found<Document extends CenterDocument>(
    { open, refusal }: Pick<AgreementResult<Document>, 'open' | 'refusal'>,
    now: readonly UserDocument[],
  ): AgreementResult<Document> {
    const agreed = now.filter(({ isPending }) => !isPending).map(({ idDocument }) => idDocument);
    const stillOpen = open.filter(({ id }) => !agreed.includes(id));
    if (!stillOpen.length) return { ...DONE, open: stillOpen };
    const failure = { success: ResponseStatus.API_ERROR, message: this.translateService.instant('error.8') };
    return { ...(refusal ?? failure), open: stillOpen };
  }
}
