/*
 * Shows members the documents of their centre and records what they agree to. documentsOf decides
 * what a member may see, and reading, agreeing and listing all go through it. Agreeing appends a
 * copy to the world's agreedDocuments and strikes the document off the sender's documentsToAccept;
 * the list and the view later find that copy through copyOf. The terms of an application are the
 * exception, open without a sign-in and chosen by application id.
 */
import { open, signedIn, type MemberCall, type Route } from '../api.ts';
import { isForAll, SignType, type CenterDocument } from '../data/documents.ts';
import { stamp } from '../dates.ts';
import { refuse, refuseWithStatus } from '../reply.ts';
import { escape } from '../pages/page.ts';
import { find } from '../world.ts';

const SIGNATURE_MISSING = 29;

/**
 * A document without givenTo is for the whole centre. With givenTo it is for those members alone,
 * so an empty array shows it to nobody.
 */
const documentsOf = (call: MemberCall): CenterDocument[] =>
  call.world.documents.filter(
    ({ centerId, givenTo }) => centerId === call.sender.centerId && (!givenTo || givenTo.includes(call.sender.id)),
  );

/**
 * Copies are appended, so the last match is the newest. Whoever agrees twice has two copies, and
 * the later signature is the one shown.
 */
const copyOf = ({ world, sender }: MemberCall, { id }: CenterDocument) =>
  world.agreedDocuments.findLast(({ documentId, memberId }) => documentId === id && memberId === sender.id);

/** All documents named in the request, or none: one that isn't the centre's refuses the whole. */
function agree(call: MemberCall, signature: string | null): void {
  const { world, sender } = call;
  const documents = call.entries('ids_documents').map(([, id]) => find(documentsOf(call), Number(id)) ?? refuseWithStatus(403));
  // Null means plain acceptance. One document among three that needs a signature refuses all
  // three, and since the loop hasn't started, no copy is stored.
  if (signature === null && documents.some(({ signType }) => signType === SignType.MUST_BE_SIGNED)) refuse(SIGNATURE_MISSING);
  for (const { id } of documents) {
    // The id is counted anew on each turn, after the previous push: with 4 copies stored, two
    // documents get 5 and 6. This relies on copies never being taken out of the list.
    const agreedDocument = {
      id: world.agreedDocuments.length + 1,
      documentId: id,
      memberId: sender.id,
      agreedAt: new Date(),
      signature,
    };
    world.agreedDocuments.push(agreedDocument);
    sender.documentsToAccept = sender.documentsToAccept.filter((open) => open !== id);
  }
}

export const routes: Route[] = [
  open('GET', 'application/{idApplication}/termsAndConditions', (call) => ({
    terms_and_conditions_documents: call.world.documents
      .filter((document) => isForAll(document, call.number('idApplication')))
      .map(({ id, signType }) => ({ id_document: id, acceptation_type: signType })),
  })),

  signedIn('POST', 'documents/getDocumentInfo.php', (call) => {
    const { html, signType } = find(documentsOf(call), call.number('id_document')) ?? refuseWithStatus(403);
    return { document: { content: html, acceptation_type: signType } };
  }),

  signedIn('POST', 'documents/acceptDocument.php', (call) => agree(call, null)),

  signedIn('POST', 'documents/signDocument.php', (call) => {
    const signature = call.text('signature_capture');
    if (!signature.startsWith('data:image/png;base64,')) refuse(SIGNATURE_MISSING);
    agree(call, signature);
  }),

  signedIn('GET', 'users/{idUser}/documents', (call) => ({
    user_documents: documentsOf(call).flatMap((document) => {
      const agreed = copyOf(call, document);
      // Pending and agreed can both be true: a document agreed to earlier counts as pending again
      // once its id is back in documentsToAccept. One given to named members is pending until they
      // agree, even without being in that list.
      const isPending = call.sender.documentsToAccept.includes(document.id) || (!agreed && document.givenTo !== undefined);
      if (!agreed && !isPending) return [];
      const page = call.link('documents/view.php', call.sender, 'document', document.id);
      // Without a copy, id_user_document is null and the timestamp falls back to the member's
      // registration.
      return {
        id_document: document.id,
        id_user_document: agreed?.id ?? null,
        name: document.name,
        timestamp: stamp(agreed?.agreedAt ?? call.sender.registered),
        download_url: page,
        view_url: page,
        document_acceptation_type: document.signType,
        is_document_pending: isPending,
      };
    }),
  })),

  signedIn('GET', 'users/{idUser}/document/{idDocument}/view', (call) => {
    const document = find(documentsOf(call), call.number('idDocument')) ?? refuseWithStatus(403);
    // Undefined without a copy and null after plain acceptance; in both cases the document is sent
    // without an image.
    const signature = copyOf(call, document)?.signature;
    return { document: document.html + (signature ? `<p><img alt="" src="${escape(signature)}"></p>` : '') };
  }),
];
