import { TestBed } from '@angular/core/testing';
import { DocumentSignType } from '@app/models/documents/document';
import { answer, provideCore, signIn } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { DocumentService } from './documents.service';

describe('DocumentService', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: provideCore() }));

  it("lists the member's documents, the newest first, and never takes a failure for none", async () => {
    signIn();
    const service = TestBed.inject(DocumentService);
    const user_documents = [
      { id_document: 4, timestamp: null },
      { id_document: 1, timestamp: '2026-01-02 10:00:00' },
      { id_document: 2, timestamp: '2027-01-02 10:00:00', is_document_pending: 1 },
      { id_document: 3, timestamp: '2027-01-02 10:00:00' },
    ];
    const documents = firstValueFrom(service.getUserDocuments());
    expect(answer('users/3/documents', { status: 200, data: { user_documents } })).toMatchObject({
      action_by: '3',
      token: 'token',
    });
    expect((await documents)!.map(({ idDocument, isPending }) => [idDocument, isPending])).toEqual([
      [2, true],
      [3, false],
      [1, false],
      [4, false],
    ]);

    const failed = firstValueFrom(service.getUserDocuments());
    answer('users/3/documents', null, 500);
    expect(await failed).toBeNull();
  });

  it("tells a centre's public terms to somebody without an account", async () => {
    const documents = firstValueFrom(TestBed.inject(DocumentService).getCenterDocuments(7));
    const terms_and_conditions_documents = [{ id_document: '4', acceptation_type: '2' }];
    const sent = answer('application/7/termsAndConditions', { status: 200, data: { terms_and_conditions_documents } });
    expect(sent).toMatchObject({ u: 'members-app', id_application: '7' });
    expect(sent).not.toHaveProperty('token');
    expect(await documents).toEqual([{ id: 4, signType: DocumentSignType.MUST_BE_SIGNED }]);
  });
});
