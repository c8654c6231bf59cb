import { HttpTestingController } from '@angular/common/http/testing';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { LoaderService } from '@app/core/feedback/loader.service';
import { DocumentSignType } from '@app/models/documents/document';
import { answer, provideCore, signIn, toaster, until } from '@app/testing/core';
import { DocumentInfoComponent } from './document-info.component';

const { NOT_NECESSARY, ONLY_ACCEPT, MUST_BE_SIGNED } = DocumentSignType;
const SIGNATURE = 'data:image/png;base64,AAAA';

describe('DocumentInfoComponent', () => {
  let success: boolean[];

  beforeEach(() => {
    success = [];
    const loader = { incrementCounter: vi.fn(), decrementCounter: vi.fn() };
    TestBed.configureTestingModule({ providers: provideCore({}, { provide: LoaderService, useValue: loader }) });
    TestBed.inject(TranslateService).setTranslation('en', { 'error.29': 'Sign again', 'error.4': 'Not now' });
    TestBed.inject(TranslateService).use('en');
    signIn();
  });

  /** One document for each way of agreeing; null fails to load. */
  async function show(signTypes: (DocumentSignType | null)[], inputs = {}): Promise<ComponentFixture<DocumentInfoComponent>> {
    const fixture = TestBed.createComponent(DocumentInfoComponent);
    fixture.componentRef.setInput(
      'idDocuments',
      signTypes.map((_, index) => index + 1),
    );
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    fixture.componentInstance.documentsSuccess.subscribe((value) => success.push(value));
    fixture.detectChanges();
    const server = TestBed.inject(HttpTestingController);
    const requests = await until(() => {
      const found = server.match(({ url }) => url.endsWith('documents/getDocumentInfo.php'));
      expect(found).toHaveLength(signTypes.length);
      return found;
    });
    requests.forEach((request, index) => {
      const acceptation_type = signTypes[index];
      request.flush({ data: acceptation_type === null ? {} : { document: { content: `<p>${index}</p>`, acceptation_type } } });
    });
    await until(() => expect(fixture.nativeElement.querySelector('.skeleton')).toBeNull());
    return fixture;
  }

  const button = (fixture: ComponentFixture<unknown>) =>
    [...fixture.nativeElement.querySelectorAll('custom-color-button ion-button')].at(-1) as HTMLIonButtonElement;

  it('accepts and signs together, each document in its own way', async () => {
    const fixture = await show([MUST_BE_SIGNED, ONLY_ACCEPT, NOT_NECESSARY, MUST_BE_SIGNED], { isMembershipDocument: true });
    expect(button(fixture).disabled).toBe(true);
    const pad = fixture.debugElement.query(({ name }) => name === 'signature-component');
    pad.componentInstance.signatureValue.emit(SIGNATURE);
    await fixture.whenStable();
    button(fixture).click();
    const signed = await until(() => answer('documents/signDocument.php', { error: 29 }));
    expect(signed).toMatchObject({
      'ids_documents[0]': '1',
      'ids_documents[1]': '4',
      signature_capture: SIGNATURE,
      wait_for_payment: 'true',
      id_user: '3',
      id_application: '7',
    });
    expect(answer('documents/acceptDocument.php', { error: 4 })).toMatchObject({ 'ids_documents[0]': '2' });
    await until(() => expect(success).toEqual([false]));
    expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith('Sign again', false);
  });

  it('sends again only what is still open', async () => {
    const fixture = await show([ONLY_ACCEPT, MUST_BE_SIGNED]);
    fixture.debugElement.query(({ name }) => name === 'signature-component').componentInstance.signatureValue.emit(SIGNATURE);
    await fixture.whenStable();
    button(fixture).click();
    // Signed, but the answer is lost.
    await until(() => answer('documents/signDocument.php', null, 500));
    answer('documents/acceptDocument.php', { error: 4 });
    const user_documents = [
      { id_document: 1, is_document_pending: true },
      { id_document: 2, is_document_pending: false },
    ];
    // What was not done when the connection broke is looked at twice.
    for (let look = 0; look < 2; look++)
      await until(() => answer('users/3/documents', { status: 200, data: { user_documents } }));
    await until(() => expect(success).toEqual([false]));
    await fixture.whenStable();
    expect(fixture.nativeElement.querySelector('signature-component')).toBeNull();
    button(fixture).click();
    const sent = await until(() => answer('documents/acceptDocument.php', { status: 200 }));
    expect(sent).toMatchObject({ 'ids_documents[0]': '1' });
    await until(() => expect(success).toEqual([false, true]));
    TestBed.inject(HttpTestingController).verify();
  });

  it('needs no request for what is only to be read', async () => {
    button(await show([NOT_NECESSARY])).click();
    await until(() => expect(success).toEqual([true]));
  });

  it('never takes documents that could not be read for accepted', async () => {
    const fixture = await show([null, null]);
    button(fixture).click();
    await until(() =>
      expect(TestBed.inject(HttpTestingController).match(({ url }) => url.includes('getDocumentInfo'))).toHaveLength(2),
    );
    expect(success).toEqual([]);
  });
});
