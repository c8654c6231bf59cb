import { inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { EntryPointOrLoggedInGuard } from './core/navigation/guards';
import { screensRoutes } from './core/screens/screens.routes';
import { accountsRoutes } from './pages/accounts/accounts.routes';
import { activitiesRoutes } from './pages/activities/activities.routes';
import { bookingsRoutes } from './pages/bookings/bookings.routes';
import { centerRoutes } from './pages/center/center.routes';
import { coursesRoutes } from './pages/courses/courses.routes';
import { homeRoutes } from './pages/home/home.routes';
import { membershipsRoutes } from './pages/memberships/memberships.routes';
import { messagesRoutes } from './pages/messages/messages.routes';
import { notificationsRoutes } from './pages/notifications/notifications.routes';
import { packsRoutes } from './pages/packs/packs.routes';
import { postsRoutes } from './pages/posts/posts.routes';
import { profileRoutes } from './pages/profile/profile.routes';
import { recordsRoutes } from './pages/records/records.routes';
import { resourcesRoutes } from './pages/resources/resources.routes';
import { shopRoutes } from './pages/shop/shop.routes';
import { timersRoutes } from './pages/workouts/timers/timers.routes';
import { workoutsRoutes } from './pages/workouts/workouts.routes';

/** The build knows this name, so that nothing of these pages goes into a production build. */
declare const ngDevMode: unknown;

const developmentRoutes: Routes = ngDevMode
  ? [{ path: 'kit', loadChildren: () => import('./pages/kit/kit.page').then((m) => m.KitPageModule) }]
  : [];

/**
 * Each feature lists its pages with all that is said of them: address, title (the key of a text) and, in `data`, whether
 * the footer menu shows below. The router takes the first match.
 */
export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/dashboard' },
  ...developmentRoutes,
  ...screensRoutes,
  ...accountsRoutes,
  ...homeRoutes,
  ...activitiesRoutes,
  ...bookingsRoutes,
  ...centerRoutes,
  ...coursesRoutes,
  ...membershipsRoutes,
  ...messagesRoutes,
  ...notificationsRoutes,
  ...packsRoutes,
  ...postsRoutes,
  ...profileRoutes,
  ...recordsRoutes,
  ...resourcesRoutes,
  ...shopRoutes,
  ...timersRoutes,
  ...workoutsRoutes,
  {
    path: '**',
    canActivate: [() => inject(EntryPointOrLoggedInGuard).canActivate()],
    loadComponent: () => import('./core/screens/error/error.page').then((m) => m.ErrorPage),
  },
];
