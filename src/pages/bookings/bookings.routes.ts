import type { Routes } from '@angular/router';

export const bookingsRoutes: Routes = [
  {
    path: 'user-profile/bookings',
    title: 'menuOptions.myBookings',
    loadComponent: () => import('./user-bookings/user-bookings.page').then((m) => m.UserBookingsPage),
  },
  {
    path: ':idApplication/activity-calendar/:idActivityCalendar/users/:idUser/booking-qrs',
    title: 'tickets',
    data: { hasFooter: false },
    loadComponent: () => import('./tickets/booking-qrs.page').then((m) => m.BookingQRsPage),
  },
];
