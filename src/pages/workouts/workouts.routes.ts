/*
 * Maps the list of workouts, the details of one and the entry of its results to lazily loaded
 * pages. Only the last switches off the footer.
 */
import type { Routes } from '@angular/router';

/**
 * The first path is the beginning of the others but does not catch them, as a route without
 * children has to use up the whole address.
 */
export const workoutsRoutes: Routes = [
  {
    path: 'user-profile/wods',
    title: 'menuOptions.myWodbook',
    loadComponent: () => import('./mine/wods.page').then((m) => m.WodsPage),
  },
  {
    path: 'user-profile/wods/details',
    title: 'wod',
    loadComponent: () => import('./details/wod-details.page').then((m) => m.WodDetailsPage),
  },
  {
    path: 'user-profile/wods/details/save-result',
    title: 'enter_results',
    data: { hasFooter: false },
    loadComponent: () => import('./saving/wod-save-results.page').then((m) => m.WodSaveResultsPage),
  },
];
