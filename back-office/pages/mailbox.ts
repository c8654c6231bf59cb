import { randomBytes } from 'node:crypto';
import type { Route } from '../api.ts';
import { demoMembers, fullName, type Member } from '../data/members.ts';
import { timeText } from '../dates.ts';
import type { Mail, World } from '../world.ts';
import { escape, html, languageOf, readLink, page, type Language } from './page.ts';

const SUBJECTS: Record<Language, Record<Mail['about'], string>> = {
  es: { email: 'Confirma tu correo', password: 'Tu nueva contraseña', deletion: 'Elimina tu cuenta' },
  en: { email: 'Confirm your e-mail address', password: 'Your new password', deletion: 'Delete your account' },
};

/** What opening a message does. */
function openMail({ crossCenterAccounts }: World, member: Member, about: string): string {
  const isEnglish = languageOf(member) === 'en';
  if (about === 'email') {
    member.emailConfirmed = true;
    return isEnglish
      ? 'Thank you. Your address is confirmed: go back to the app.'
      : 'Gracias. Tu correo está confirmado: vuelve a la app.';
  }
  const password = `nueva-${randomBytes(3).toString('hex')}`;
  // Who has no password at the centre enters it through a cross-centre account.
  const account = member.password ? undefined : crossCenterAccounts.find(({ memberIds }) => memberIds.includes(member.id));
  if (account) account.password = password;
  else Object.assign(member, { password, hasDefaultPassword: true });
  return `${isEnglish ? 'Sign in with this password and change it then' : 'Entra con esta contraseña y cámbiala después'}: ${password}`;
}

export const routes: Route[] = [
  page('GET', '', () => {
    const rows = demoMembers.map(
      ({ username, shows }) => `<tr><td><b>${username}</b></td><td>${username}-2027</td><td>${escape(shows)}</td></tr>`,
    );
    return html(
      'en',
      'Stand-in back office',
      `<h1>Stand-in back office</h1>
<p>The app's servers on this machine. What members do here lasts until the next start. Their e-mail arrives in the <a href="/mailbox">letter box</a>.</p>
<table><tr><th>User name</th><th>Password</th><th>Shows</th></tr>${rows.join('')}</table>`,
    );
  }),

  page('GET', 'mailbox', ({ world }) => {
    const mails = world.mails.map(({ memberId, to, about, link, sentAt }) => {
      const member = world.members.find(({ id }) => id === memberId);
      const subject = SUBJECTS[languageOf(member)][about];
      return `<tr><td>${timeText(sentAt)}</td><td>${member ? escape(fullName(member)) : ''}<br>${escape(to)}</td><td><a href="${link}">${subject}</a></td></tr>`;
    });
    return html(
      'en',
      'Letter box',
      `<h1>Letter box</h1>${mails.length ? `<table>${mails.join('')}</table>` : '<p>No messages yet.</p>'}`,
    );
  }),

  page('GET', 'mailbox/open', (incoming) => {
    const { member, about } = readLink(incoming, 'mail');
    const language = languageOf(member);
    const subject = SUBJECTS[language][about as Mail['about']];
    return html(language, subject, `<h1>${subject}</h1><p>${escape(openMail(incoming.world, member, about))}</p>`);
  }),
];
