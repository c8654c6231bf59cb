import { inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';

export const accountsRoutes: Routes = [
  {
    path: 'login',
    title: 'login',
    data: { hasFooter: false },
    loadComponent: () => import('./login/login.page').then((m) => m.LoginPage),
  },
  {
    path: ':idApplication/user-express-signup',
    title: 'signUp',
    data: { hasFooter: false },
    loadComponent: () => import('./express-sign-up/express-signup.page').then((m) => m.ExpressSignupPage),
  },
  {
    path: 'select-center',
    title: 'chooseYourCenter',
    data: { hasFooter: false },
    // A personalized edition has only one centre.
    canMatch: [() => !inject(UtilitiesService).isPersonalizedApp() && LocalStorageService.holdsSession()],
    loadComponent: () => import('./select-center/select-center.page').then((m) => m.SelectCenterPage),
  },
];
