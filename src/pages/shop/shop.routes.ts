/*
 * Maps the shop's paths to its pages, each behind its own dynamic import, so the code of a page is
 * fetched only when its route is needed.
 */
import type { Routes } from '@angular/router';

/**
 * `center/pos` can stand before the longer paths that begin with it: it has no children, so the
 * router moves on to the next route when segments are left over.
 */
export const shopRoutes: Routes = [
  { path: 'center/pos', title: 'shop', loadComponent: () => import('./home/pos.page').then((m) => m.PosPage) },
  {
    path: 'center/pos/pos-item',
    title: 'aitems.ITEM',
    loadComponent: () => import('./items/pos-item.page').then((m) => m.PosItemPage),
  },
  {
    path: 'center/pos/buy-voucher',
    title: 'buy_vouchers',
    loadComponent: () => import('./vouchers/voucher.page').then((m) => m.VoucherPage),
  },
  {
    path: 'center/pos/buy-ticket',
    title: 'buy_tickets',
    loadComponent: () => import('./tickets/ticket.page').then((m) => m.TicketPage),
  },
  {
    path: 'user-profile/vouchers',
    title: 'vouchers',
    loadComponent: () => import('./my-vouchers/user-vouchers.page').then((m) => m.UserVouchersPage),
  },
  {
    path: 'user-profile/vouchers/details',
    title: 'voucher',
    loadComponent: () => import('./my-vouchers/user-voucher-details.page').then((m) => m.UserVoucherDetailsPage),
  },
  {
    path: ':idApplication/guest-tickets/:idTicket',
    title: 'tickets',
    data: { hasFooter: false },
    // The first segment of both guest routes is a parameter and matches any text, so the fixed
    // second segment is what tells them apart. Only these two set `hasFooter` to false.
    loadComponent: () => import('./guest-tickets/buy-guest-tickets.page').then((m) => m.BuyGuestTicketsPage),
  },
  {
    path: ':idApplication/guest-tickets-details/:idGuest',
    title: 'tickets',
    data: { hasFooter: false },
    loadComponent: () => import('./guest-tickets/guest-tickets-details.page').then((m) => m.GuestTicketsDetailsPage),
  },
];
