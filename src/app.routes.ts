import { inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { EntryPointOrLoggedInGuard, LoggedInGuard } from './core/navigation/guards';
import { RootRoutePath } from './core/navigation/route-path';

/** A page that is still to be built: it asks for its navigation state as it will, then shows the error page. */
const unbuilt = (...requiredKeys: string[]) => ({
  loadChildren: () => import('./core/screens/error/unbuilt.routes').then(({ unbuiltPage }) => unbuiltPage(requiredKeys)),
});

/** The build knows this name, so that nothing of these pages goes into a production build. */
declare const ngDevMode: unknown;

const developmentRoutes: Routes = ngDevMode
  ? [{ path: 'kit', loadChildren: () => import('./pages/kit/kit.page').then((m) => m.KitPageModule) }]
  : [];

/** The router takes the first match. */
export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/dashboard' },
  ...developmentRoutes,
  {
    path: RootRoutePath.LOGIN,
    loadChildren: () => import('./pages/account/login/login.page').then((m) => m.LoginPageModule),
  },
  {
    path: RootRoutePath.DASHBOARD,
    canActivate: [() => inject(LoggedInGuard).check()],
    loadChildren: () => import('./pages/home/dashboard/dashboard.page').then((m) => m.DashboardPageModule),
  },
  { path: ':idApplication/guest-tickets/:idTicket', ...unbuilt() },
  { path: ':idApplication/guest-tickets-details/:idGuest', ...unbuilt() },
  { path: ':idApplication/user-express-signup', ...unbuilt() },
  { path: ':idApplication/activity-calendar/:idActivityCalendar/users/:idUser/booking-qrs', ...unbuilt() },
  { path: RootRoutePath.CENTER, ...unbuilt() },
  { path: RootRoutePath.NOTIFICATIONS_CENTER, ...unbuilt() },
  {
    path: `${RootRoutePath.USER_PROFILE}/bookings`,
    loadChildren: () => import('./pages/home/user-bookings/user-bookings.page').then((m) => m.UserBookingsPageModule),
  },
  {
    path: RootRoutePath.USER_PROFILE,
    pathMatch: 'full',
    loadChildren: () => import('./pages/profile/profile.page').then((m) => m.ProfilePageModule),
  },
  { path: RootRoutePath.USER_PROFILE, ...unbuilt() },
  {
    path: RootRoutePath.MAINTENANCE,
    loadChildren: () => import('./core/screens/maintenance/server-maintenance.page').then((m) => m.ServerMaintenancePageModule),
  },
  { path: RootRoutePath.SELECT_SOCIAL_CENTER, ...unbuilt() },
  {
    path: RootRoutePath.ERROR_ON_ROUTING,
    loadChildren: () => import('./core/screens/routing-error/routing-error.page').then((m) => m.RoutingErrorPageModule),
  },
  {
    path: RootRoutePath.LOST_CONNECTION,
    loadChildren: () => import('./core/screens/lost-connection/lost-connection.page').then((m) => m.LostConnectionPageModule),
  },
  { path: RootRoutePath.ERROR, loadChildren: () => import('./core/screens/error/error.page').then((m) => m.ErrorPageModule) },
  { path: RootRoutePath.SELECT_RESOURCE, ...unbuilt('selectResourceParams') },
  { path: RootRoutePath.SESSION_DETAILS, ...unbuilt('idSession') },
  { path: RootRoutePath.RESOURCE_BOOKING, ...unbuilt('idBooking', 'newResourceBookingParams') },
  { path: RootRoutePath.COURSE_LIST, ...unbuilt('idCategory') },
  { path: RootRoutePath.COURSE_DETAILS, ...unbuilt('idCourse', 'comesFromCourseListView') },
  { path: RootRoutePath.COURSE_PROGRAMMED_LEAVE, ...unbuilt('dropOutCourseData') },
  { path: RootRoutePath.BOOKING_CATEGORIES, ...unbuilt() },
  { path: RootRoutePath.PACK_DETAILS, ...unbuilt('idPack') },
  { path: RootRoutePath.PACK_BOOKING_DETAILS, ...unbuilt('idPackBooking') },
  { path: RootRoutePath.ACTIVITY_BOOKING_CATEGORIES, ...unbuilt() },
  {
    path: '**',
    canActivate: [() => inject(EntryPointOrLoggedInGuard).canActivate()],
    loadComponent: () => import('./core/screens/error/error.page').then((m) => m.ErrorPage),
  },
];
