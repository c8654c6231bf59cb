import type { Routes } from '@angular/router';

export const profileRoutes: Routes = [
  {
    path: 'user-profile',
    title: 'user_profile',
    loadComponent: () => import('./profile.page').then((m) => m.ProfilePage),
  },
];
