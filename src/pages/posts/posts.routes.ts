/*
 * Maps the list of news and a single post to their pages, which are loaded when their route is
 * first opened.
 */
import type { Routes } from '@angular/router';

export const postsRoutes: Routes = [
  {
    path: 'center/posts',
    title: 'menuOptions.news',
    loadComponent: () => import('./posts.page').then((m) => m.PostsPage),
  },
  {
    path: 'center/posts/details',
    title: 'menuOptions.news',
    // The path has no id: the page reads idPost from its page state.
    loadComponent: () => import('./post-details.page').then((m) => m.PostDetailsPage),
  },
];
