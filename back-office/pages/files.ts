import { readFileSync } from 'node:fs';
import type { Route } from '../api.ts';
import { fullName, photoType } from '../data/members.ts';
import type { Outgoing } from '../reply.ts';
import { find } from '../world.ts';
import { readLink, page } from './page.ts';
import { drawFlag, drawInitials, drawPicture } from './pictures.ts';

const NOT_FOUND: Outgoing = { http: 404, type: 'text/plain', body: 'not found' };

function file(path: string, type: string): Outgoing {
  try {
    return { type, body: readFileSync(new URL(path, import.meta.url)) };
  } catch {
    return NOT_FOUND;
  }
}

const picture = (svg: string | undefined): Outgoing => (svg ? { type: 'image/svg+xml', body: svg } : NOT_FOUND);

const photo = (bytes: Buffer): Outgoing => ({ type: photoType(bytes)!, body: bytes });

export const routes: Route[] = [
  page('GET', 'public/page.css', () => file('page.css', 'text/css')),
  page('GET', 'public/theme.css', () => file('../../src/shared/theme/theme.css', 'text/css')),
  page('GET', 'public/raleway.woff2', () =>
    file('../../node_modules/@fontsource-variable/raleway/files/raleway-latin-wght-normal.woff2', 'font/woff2'),
  ),

  page('GET', 'public/pictures/{name}.svg', (_incoming, { name }) => picture(drawPicture(name))),
  page('GET', 'resources/videos/apps/{name}.webm', (_incoming, { name }) => file(`../videos/${name}.webm`, 'video/webm')),
  // The app asks for flags under this name; what the file holds is told by its type.
  page('GET', 'public/images/flag/{name}.png', (_incoming, { name }) => picture(drawFlag(name))),

  page('GET', 'public/avatars/{id}', ({ world }, { id }) => {
    const member = find(world.members, Number(id));
    if (!member) return NOT_FOUND;
    return member.avatar ? photo(member.avatar) : picture(drawInitials(fullName(member), member.id));
  }),

  page('GET', 'public/photos', (incoming) => {
    const { member } = readLink(incoming, 'photo');
    return member.accessPhoto ? photo(member.accessPhoto) : NOT_FOUND;
  }),
];
