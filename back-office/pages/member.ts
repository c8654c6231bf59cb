import type { Route } from '../api.ts';
import { fullName } from '../data/members.ts';
import { find } from '../world.ts';
import { escape, html, languageOf, readLink, page } from './page.ts';
import { drawQrCode } from './qr-code.ts';

export const routes: Route[] = [
  /** The card that a member holds before a reader at the door. */
  page('GET', 'accessControl/virtualCard.php', (incoming) => {
    const { member } = readLink(incoming, 'card');
    return html(
      languageOf(member),
      fullName(member),
      `<section class="card member-card">
${drawQrCode(`card:${member.id}:${Date.now()}`)}
<h1>${escape(fullName(member))}</h1>
<p>${escape(member.membershipNumber)}</p>
</section>`,
    );
  }),

  page('GET', 'documents/view.php', (incoming) => {
    const { member, about } = readLink(incoming, 'document');
    const document = find(incoming.world.documents, Number(about));
    const agreed = incoming.world.agreedDocuments.findLast(
      ({ documentId, memberId }) => documentId === document?.id && memberId === member.id,
    );
    const signature = agreed?.signature ? `<img alt="" src="${escape(agreed.signature)}">` : '';
    return html(languageOf(member), document?.name ?? '', `<article class="card">${document?.html ?? ''}${signature}</article>`);
  }),
];
