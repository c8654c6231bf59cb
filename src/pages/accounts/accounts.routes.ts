import type { Routes } from '@angular/router';

export const accountsRoutes: Routes = [
  {
    path: 'login',
    title: 'login',
    data: { hasFooter: false },
    loadComponent: () => import('./login/login.page').then((m) => m.LoginPage),
  },
];
