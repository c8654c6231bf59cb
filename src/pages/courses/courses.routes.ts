import type { Routes } from '@angular/router';

export const coursesRoutes: Routes = [
  {
    path: 'bookings/course/list',
    title: 'courses',
    loadComponent: () => import('./catalogue/user-courses.page').then((m) => m.UserCoursesPage),
  },
  {
    path: 'bookings/course/details',
    title: 'course',
    loadComponent: () => import('./details/course-details.page').then((m) => m.CourseDetailsPage),
  },
  {
    path: 'bookings/course/manage/drop-out',
    title: 'course_drop_out',
    loadComponent: () => import('./leaving/course-drop-out.page').then((m) => m.CourseDropOutPage),
  },
];
