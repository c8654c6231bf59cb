import type { Routes } from '@angular/router';

export const packsRoutes: Routes = [
  {
    path: 'bookings/booking-item-details/pack',
    title: 'pack',
    loadComponent: () => import('./details/pack-details-view.page').then((m) => m.PackDetailsViewPage),
  },
  {
    path: 'bookings/booking-item-details/pack/booking',
    title: 'pack_steps',
    data: { hasFooter: false },
    loadComponent: () => import('./wizard/pack-booking-process.page').then((m) => m.PackBookingProcessPage),
  },
  {
    path: 'bookings/booking-view/pack',
    title: 'actionst.PACK_BOOKING',
    loadComponent: () => import('./booking/pack-details.page').then((m) => m.PackDetailsPage),
  },
];
