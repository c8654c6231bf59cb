import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import { parseDate } from '@app/models/common/parse-date';
import { type CenterDocument, DocumentContent, type UserDocument } from '@app/models/documents/document';

/** What the centre gives its members to read, accept or sign. */
@Service()
export class DocumentService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  getDocumentInfo(idDocument: number): Observable<DocumentContent | null> {
    return this.authService.callAsMember(this.apiRoutes.getDocumentInfoUrl(), { id_document: idDocument }).pipe(
      map((reply) => {
        const document = reply?.['data']?.document;
        if (!document) return null;
        return DocumentContent.of({
          id: idDocument,
          content: readText(document.content),
          signType: readNumber(document.acceptation_type),
        });
      }),
    );
  }

  /** The member's own copy, as HTML. */
  getUserDocumentInfo(idDocument: number): Observable<string | null> {
    return this.authService
      .callAsMember(({ idUser }) => this.apiRoutes.getUserDocumentInfoUrl(idUser, idDocument), asAuthor, ApiMethod.GET)
      .pipe(map((reply) => reply?.['data']?.document ?? null));
  }

  /** Null without an answer. */
  getUserDocuments(): Observable<UserDocument[] | null> {
    return this.authService
      .callAsMember(({ idUser }) => this.apiRoutes.getUserDocumentsUrl(idUser), asAuthor, ApiMethod.GET)
      .pipe(map(withData((data) => readList(data['user_documents']).map(buildUserDocument).sort(byNewest))));
  }

  /** The public terms of a centre, also for somebody who has no account yet; null without an answer. */
  getCenterDocuments(idApplication: number): Observable<CenterDocument[] | null> {
    const params = { id_application: idApplication };
    return this.authService.callApi(this.apiRoutes.getCenterDocuments(idApplication), ApiMethod.GET, params).pipe(
      map((reply) => {
        const data = replyData(reply);
        return (
          data &&
          readList(data['terms_and_conditions_documents']).map((document) => ({
            id: readNumber(document['id_document']),
            signType: readNumber(document['acceptation_type']),
          }))
        );
      }),
    );
  }
}

function buildUserDocument(document: Reply): UserDocument {
  return {
    idDocument: readNumber(document['id_document']),
    idUserDocument: readNumber(document['id_user_document']),
    name: readText(document['name']),
    timestamp: readText(document['timestamp']),
    downloadUrl: readText(document['download_url']),
    viewUrl: readText(document['view_url']),
    type: readNumber(document['document_acceptation_type']),
    isPending: readFlag(document['is_document_pending']),
  };
}

/** Those without a date come last. */
function byNewest(one: UserDocument, other: UserDocument): number {
  const timeOf = ({ timestamp }: UserDocument): number => parseDate(timestamp).getTime() || 0;
  return timeOf(other) - timeOf(one);
}
