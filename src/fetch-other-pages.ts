import type { Injector } from '@angular/core';
import { Router } from '@angular/router';
import { filter, firstValueFrom, startWith } from 'rxjs';
import { routes } from './app.routes';
import { whenIdle } from './core/loading/when-idle';
import { SessionRecords } from './core/session/session-records.service';

const FIRST_WAIT = 3000;

/** What pages load only when a member needs it: a booked class shows its tickets without a connection too. */
const PARTS: (() => Promise<unknown>)[] = [
  () => import('./pages/activities/session/booked/activity-session-attended.component'),
  () => import('./pages/activities/session/booked/activity-tickets.component'),
  () => import('./pages/activities/session/bookable/activity-session-option.component'),
  () => import('./pages/activities/session/bookable/equipment-options.component'),
  () => import('./pages/courses/session/course-session.component'),
  () => import('./shared/components/pickers/calendar.component'),
  // The way to a new booking, the question before it, the payment page and the code for the door.
  () => import('./core/session/application.service'),
  () => import('./services/resources/resources.service'),
  () => import('./services/packs/packs.service'),
  () => import('@ionic/angular/alert-controller'),
  () => import('./shared/modals/web-view/basic-web-view.modal'),
  () => import('./services/users/users.service'),
  () => import('./pages/accounts/modals/user-qr.modal'),
];

/**
 * Fetches the code of the other pages once the first one has had its time, one after another while the browser is idle: a
 * tap then finds its page at once, also when the connection is lost. Who is not signed in yet needs none of them. The first that fails
 * ends it: few browsers ask again for what has failed, and a lost connection would shut one page after another.
 */
export async function fetchOtherPages(injector: Injector): Promise<void> {
  const { member } = injector.get(SessionRecords);
  await firstValueFrom(
    injector.get(Router).events.pipe(
      startWith(null),
      filter(() => member() !== null),
    ),
  );
  await new Promise((resolve) => setTimeout(resolve, FIRST_WAIT));
  for (const request of [...PARTS, ...routes.map(({ loadComponent }) => loadComponent)]) {
    await whenIdle();
    await request?.();
  }
}
