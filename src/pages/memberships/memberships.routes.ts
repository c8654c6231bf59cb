import type { Routes } from '@angular/router';

export const membershipsRoutes: Routes = [
  {
    path: 'center/pos/buy-membership',
    title: 'buy_memberships',
    loadComponent: () => import('./buying/membership.page').then((m) => m.MembershipPage),
  },
  {
    path: 'user-profile/memberships',
    title: 'memberships',
    loadComponent: () => import('./mine/user-memberships.page').then((m) => m.UserMembershipsPage),
  },
  {
    path: 'user-profile/memberships/details',
    title: 'membership',
    loadComponent: () => import('./details/user-membership-details.page').then((m) => m.UserMembershipDetailsPage),
  },
  {
    path: 'user-profile/memberships/details/cancel',
    title: 'cancel_membership',
    loadComponent: () => import('./cancelling/cancel-user-membership.page').then((m) => m.CancelUserMembershipPage),
  },
  {
    path: 'user-profile/financial',
    title: 'financial',
    loadComponent: () => import('./receipts/receipts.page').then((m) => m.ReceiptsPage),
  },
  {
    path: 'user-profile/penalties',
    title: 'penalties',
    loadComponent: () => import('./penalties/user-penalties.page').then((m) => m.UserPenaltiesPage),
  },
];
