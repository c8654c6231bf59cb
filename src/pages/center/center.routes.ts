import type { Routes } from '@angular/router';

export const centerRoutes: Routes = [
  { path: 'center', title: 'center', loadComponent: () => import('./center.page').then((m) => m.CenterPage) },
  {
    path: 'center/posts',
    title: 'menuOptions.news',
    loadComponent: () => import('../notifications/posts/posts.page').then((m) => m.PostsPage),
  },
  {
    path: 'center/posts/details',
    title: 'menuOptions.news',
    loadComponent: () => import('../notifications/posts/post-details.page').then((m) => m.PostDetailsPage),
  },
];
