import type { Routes } from '@angular/router';

export const bookingsRoutes: Routes = [
  {
    path: 'user-profile/bookings',
    title: 'menuOptions.myBookings',
    loadComponent: () => import('./user-bookings/user-bookings.page').then((m) => m.UserBookingsPage),
  },
];
