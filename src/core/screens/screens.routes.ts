import type { Routes } from '@angular/router';

export const screensRoutes: Routes = [
  {
    path: 'server-maintenance',
    title: 'maintenance',
    data: { hasFooter: false },
    loadComponent: () => import('./maintenance/server-maintenance.page').then((m) => m.ServerMaintenancePage),
  },
  {
    path: 'routing-error',
    title: 'routing_error',
    data: { hasFooter: false },
    loadComponent: () => import('./routing-error/routing-error.page').then((m) => m.RoutingErrorPage),
  },
  {
    path: 'lost-connection',
    data: { hasFooter: false },
    loadComponent: () => import('./lost-connection/lost-connection.page').then((m) => m.LostConnectionPage),
  },
  {
    path: 'error',
    data: { hasFooter: false },
    loadComponent: () => import('./error/error.page').then((m) => m.ErrorPage),
  },
];
