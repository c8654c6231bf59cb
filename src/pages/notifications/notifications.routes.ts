import type { Routes } from '@angular/router';

export const notificationsRoutes: Routes = [
  {
    path: 'notificationsCenter',
    title: 'notifications',
    loadComponent: () => import('./center/notifications.page').then((m) => m.NotificationsPage),
  },
];
