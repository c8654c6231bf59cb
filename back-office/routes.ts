import type { Route } from './api.ts';
import { routes as activities } from './answers/activities.ts';
import { routes as bookings } from './answers/bookings.ts';
import { routes as center } from './answers/center.ts';
import { routes as documents } from './answers/documents.ts';
import { routes as languages } from './answers/languages.ts';
import { routes as memberships } from './answers/memberships.ts';
import { routes as notifications } from './answers/notifications.ts';
import { routes as packs } from './answers/packs.ts';
import { routes as posts } from './answers/posts.ts';
import { routes as records } from './answers/records.ts';
import { routes as shop } from './answers/shop.ts';
import { routes as signIn } from './answers/sign-in.ts';
import { routes as tesklink } from './answers/tesklink.ts';
import { routes as users } from './answers/users.ts';
import { routes as files } from './pages/files.ts';
import { routes as mailbox } from './pages/mailbox.ts';
import { routes as memberPages } from './pages/member.ts';
import { routes as payment } from './pages/payment.ts';

export const routes: Route[] = [
  ...activities,
  ...bookings,
  ...center,
  ...documents,
  ...languages,
  ...memberships,
  ...notifications,
  ...packs,
  ...posts,
  ...records,
  ...shop,
  ...signIn,
  ...tesklink,
  ...users,
  ...files,
  ...mailbox,
  ...memberPages,
  ...payment,
];
