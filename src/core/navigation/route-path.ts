/** The addresses that other parts of the app compare with, and the pictures that several pages share. */
export enum RoutePath {
  ROOT = '/',
  LOGIN = '/login',
  ERROR_ROUTING = '/routing-error',
  HEADER_LOGO = '../assets/logo/header.png',
  DEFAULT_BACKGROUND = '../assets/images/default-background.png',
  PINCH_ZOOM = '../assets/icon/pinch-zoom.svg',
}

/** Address fragments of the public pages that open without a session. */
export enum EntryPointRoute {
  BUY_GUEST_TICKETS = 'guest-tickets',
  GUEST_TICKETS_DETAILS = 'guest-tickets-details',
  USER_EXPRESS_SIGNUP = 'user-express-signup',
  BOOKING_QRS = 'booking-qrs',
}
