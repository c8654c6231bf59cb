import type { Routes } from '@angular/router';

export const centerRoutes: Routes = [
  { path: 'center', title: 'center', loadComponent: () => import('./center.page').then((m) => m.CenterPage) },
];
