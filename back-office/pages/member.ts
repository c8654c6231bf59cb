import { sessionName } from '../answers/booking/classes/names.ts';
import { placesOf } from '../answers/booking/classes/places.ts';
import type { Route } from '../api.ts';
import { fullName } from '../data/members.ts';
import { refuseWithStatus } from '../reply.ts';
import { createToken } from '../tokens.ts';
import { find } from '../world.ts';
import { escape, html, languageOf, readLink, page } from './page.ts';
import { pdf } from './pdf.ts';
import { drawQrCode } from './qr-code.ts';

const APP = 'http://localhost:4200';

export const routes: Route[] = [
  /** The links to their tickets that members get by e-mail. */
  page('GET', 'tickets', ({ world }) => {
    const coming = world.sessions.filter(({ activityId, end }) => activityId !== null && end > new Date());
    const rows = coming.flatMap((session) =>
      placesOf(world, session).flatMap(({ memberId }) => {
        const member = find(world.members, memberId);
        if (!member) return [];
        const signature = createToken('link', memberId, 86_400, `tickets/${session.id}`);
        const address = `${APP}/${member.centerId}/activity-calendar/${session.id}/users/${memberId}/booking-qrs?signature=${signature}`;
        return `<tr><td>${escape(fullName(member))}</td><td><a href="${address}">${escape(sessionName(world, session))}</a></td></tr>`;
      }),
    );
    const offers = world.guestOffers.map(
      ({ id, centerId, name }) => `<li><a href="${APP}/${centerId}/guest-tickets/${id}">${escape(name)}</a></li>`,
    );
    return html(
      'en',
      'Tickets',
      `<h1>Tickets for guests</h1><ul>${offers.join('')}</ul><h1>Tickets</h1><table>${rows.join('')}</table>`,
    );
  }),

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

  page('GET', 'payments/userPaymentMethods.php', ({ world, query }) => {
    const member = find(world.members, Number(query.get('id_user')));
    if (!member || member.centerId !== Number(query.get('id_application'))) refuseWithStatus(403);
    const language = languageOf(member);
    const [title, card, note] =
      language === 'en'
        ? ['Payment methods', 'Card', 'The centre charges your memberships to this card.']
        : ['Métodos de pago', 'Tarjeta', 'El centro cobra tus abonos en esta tarjeta.'];
    const row = `<li><span>${card}</span><span>•••• ${escape(member.card)}</span></li>`;
    return html(language, title, `<h1>${title}</h1><ul class="card amounts">${row}</ul><p class="note">${note}</p>`);
  }),

  page('GET', 'documents/view.php', (incoming) => {
    const { member, about } = readLink(incoming, 'document');
    const document = find(incoming.world.documents, Number(about));
    const agreed = incoming.world.agreedDocuments.findLast(
      ({ documentId, memberId }) => documentId === document?.id && memberId === member.id,
    );
    if (document && incoming.query.get('format') === 'pdf')
      return pdf([document.name, document.html.replace(/\s*<[^>]+>\s*/g, ' ').trim()]);
    const signature = agreed?.signature ? `<img alt="" src="${escape(agreed.signature)}">` : '';
    return html(languageOf(member), document?.name ?? '', `<article class="card">${document?.html ?? ''}${signature}</article>`);
  }),
];
