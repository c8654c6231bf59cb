import type { Routes } from '@angular/router';

export const resourcesRoutes: Routes = [
  {
    path: 'bookings/select-resource',
    title: 'select_resource',
    loadComponent: () => import('./select/select-booking-resource.page').then((m) => m.SelectBookingResourcePage),
  },
  {
    path: 'bookings/booking-view/resource',
    title: 'resource_booking',
    loadComponent: () => import('./booking/resource-booking-view.page').then((m) => m.ResourceBookingViewPage),
  },
  {
    path: 'bookings/booking-view/resource/modify-users',
    title: 'modify_booking_users',
    data: { hasFooter: false },
    loadComponent: () => import('./players/modify-users-in-booking-view.page').then((m) => m.ModifyUsersInBookingViewPage),
  },
];
