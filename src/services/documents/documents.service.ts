import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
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

  getUserDocuments(): Observable<UserDocument[]> {
    return this.authService
      .callAsMember(({ idUser }) => this.apiRoutes.getUserDocumentsUrl(idUser), asAuthor, ApiMethod.GET)
      .pipe(
        map((reply) =>
          readList(reply?.['data']?.user_documents)
            .map((document) => ({
              idDocument: readNumber(document['id_document']),
              idUserDocument: readNumber(document['id_user_document']),
              name: readText(document['name']),
              timestamp: readText(document['timestamp']),
              downloadUrl: readText(document['download_url']),
              viewUrl: readText(document['view_url']),
              type: readNumber(document['document_acceptation_type']),
              isPending: readFlag(document['is_document_pending']),
            }))
            .sort((one, other) => parseDate(other.timestamp).getTime() - parseDate(one.timestamp).getTime()),
        ),
      );
  }

  /** The public terms of a centre, also for somebody who has no account yet. */
  getCenterDocuments(idApplication: number): Observable<CenterDocument[]> {
    return this.authService.callApi(this.apiRoutes.getCenterDocuments(idApplication), ApiMethod.GET).pipe(
      map((reply) =>
        readList(reply?.['data']?.terms_and_conditions_documents).map((document) => ({
          id: readNumber(document['id_document']),
          signType: readNumber(document['acceptation_type']),
        })),
      ),
    );
  }
}
