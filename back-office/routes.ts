/*
 * Gathers the route tables of the answer and page modules into one flat array. The modules all
 * export theirs as "routes", so the imports rename them. Importing runs those modules, and only
 * then are their entries joined. The Route import is a type and vanishes at run time, so this
 * module does not load api.ts itself.
 */
import type { Route } from './api.ts';
import { routes as benchmarks } from './answers/benchmarks.ts';
import { routes as joining } from './answers/booking/classes/joining.ts';
import { routes as moving } from './answers/booking/classes/moving.ts';
import { routes as sessions } from './answers/booking/classes/sessions.ts';
import { routes as courses } from './answers/booking/courses.ts';
import { routes as resourceBookings } from './answers/booking/courts/resource-bookings.ts';
import { routes as slots } from './answers/booking/courts/slots.ts';
import { routes as discounts } from './answers/booking/discounts.ts';
import { routes as doors } from './answers/booking/doors.ts';
import { routes as overview } from './answers/booking/overview.ts';
import { routes as packs } from './answers/booking/packs.ts';
import { routes as receipts } from './answers/booking/receipts.ts';
import { routes as vouchers } from './answers/booking/vouchers.ts';
import { routes as center } from './answers/center.ts';
import { routes as chats } from './answers/chats.ts';
import { routes as deleteAccount } from './answers/delete-account.ts';
import { routes as documents } from './answers/documents.ts';
import { routes as guestTickets } from './answers/guest-tickets.ts';
import { routes as languages } from './answers/languages.ts';
import { routes as membershipPayments } from './answers/membership-payments.ts';
import { routes as memberships } from './answers/memberships.ts';
import { routes as notifications } from './answers/notifications.ts';
import { routes as orders } from './answers/orders.ts';
import { routes as penalties } from './answers/penalties.ts';
import { routes as posts } from './answers/posts.ts';
import { routes as records } from './answers/records.ts';
import { routes as settings } from './answers/settings.ts';
import { routes as shop } from './answers/shop.ts';
import { routes as signIn } from './answers/sign-in.ts';
import { routes as signUp } from './answers/sign-up.ts';
import { routes as tesklink } from './answers/tesklink.ts';
import { routes as users } from './answers/users.ts';
import { routes as wods } from './answers/wods.ts';
import { routes as files } from './pages/files.ts';
import { routes as mailbox } from './pages/mailbox.ts';
import { routes as memberPages } from './pages/member.ts';
import { routes as payment } from './pages/payment.ts';

/**
 * A new module needs both its import and a line here; with the import alone its routes stay out of
 * the list. The entries keep the order of these lines and, within a module, the order of its own
 * table. Nothing here looks for duplicates, so two entries for the same path would both stay in.
 * The arrays are copied at load: an entry pushed to a module's table afterwards does not show up
 * here.
 */
export const routes: Route[] = [
  ...benchmarks,
  ...courses,
  ...discounts,
  ...doors,
  ...joining,
  ...moving,
  ...overview,
  ...packs,
  ...receipts,
  ...resourceBookings,
  ...sessions,
  ...slots,
  ...vouchers,
  ...center,
  ...chats,
  ...deleteAccount,
  ...documents,
  ...guestTickets,
  ...languages,
  ...membershipPayments,
  ...memberships,
  ...notifications,
  ...orders,
  ...penalties,
  ...posts,
  ...records,
  ...settings,
  ...shop,
  ...signIn,
  ...signUp,
  ...tesklink,
  ...users,
  ...wods,
  ...files,
  ...mailbox,
  ...memberPages,
  ...payment,
];
