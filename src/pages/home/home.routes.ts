/*
 * Opens the dashboard only if the login guard agrees, and fetches the page's code when it is first
 * needed.
 */
import { inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { LoggedInGuard } from '@app/core/navigation/guards';

export const homeRoutes: Routes = [
  {
    path: 'dashboard',
    title: 'home',
    canActivate: [() => inject(LoggedInGuard).check()],
    loadComponent: () => import('./dashboard/dashboard.page').then((m) => m.DashboardPage),
  },
];
