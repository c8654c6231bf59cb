import type { Routes } from '@angular/router';

export const activitiesRoutes: Routes = [
  {
    path: 'bookings/activity-or-resource-category',
    title: 'select_category',
    loadComponent: () =>
      import('./find/select-activity-pack-or-resource-category.page').then((m) => m.SelectActivityPackOrResourceCategoryPage),
  },
  {
    path: 'bookings/activity-categories',
    title: 'activities_or_courses',
    loadComponent: () => import('./find/select-activity.page').then((m) => m.SelectActivityPage),
  },
  {
    path: 'bookings/booking-view/session',
    title: 'activity_session',
    loadComponent: () => import('./session/session-view.page').then((m) => m.SessionViewPage),
  },
  {
    path: 'bookings/booking-view/session/deleted',
    title: 'deleted_activity',
    loadComponent: () =>
      import('./session/user-activity-deleted-session-view.page').then((m) => m.UserActivityDeletedSessionViewPage),
  },
];
