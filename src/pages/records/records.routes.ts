/*
 * Maps the addresses of the records section to their pages. The routes are siblings in one flat
 * list, so a details page is not nested in the page of its list, however much the paths look like
 * it. No path has a parameter: what a page is about has to reach it in another way, such as the
 * navigation state that the benchmarks page reads.
 */
import type { Routes } from '@angular/router';

/**
 * The three routes for entering results share a title and set `hasFooter` to false; the others
 * leave it out.
 */
export const recordsRoutes: Routes = [
  {
    path: 'user-profile/records',
    title: 'records',
    // The import runs only when the route is first needed, so each page's code stays out of the
    // initial bundle as long as nothing imports it statically.
    loadComponent: () => import('./home/user-records.page').then((m) => m.UserRecordsPage),
  },
  {
    path: 'user-profile/records/exercises',
    title: 'exercises',
    loadComponent: () => import('./lists/exercises.page').then((m) => m.ExercisesPage),
  },
  {
    path: 'user-profile/records/exercises/details',
    title: 'exercise',
    loadComponent: () => import('./exercise/exercise-details.page').then((m) => m.ExerciseDetailsPage),
  },
  {
    path: 'user-profile/records/exercises/details/add-or-edit',
    title: 'enter_results',
    data: { hasFooter: false },
    loadComponent: () => import('./exercise/add-or-edit-exercise-result.page').then((m) => m.AddOrEditExerciseResultPage),
  },
  {
    path: 'user-profile/records/body-measures',
    title: 'body_measures',
    loadComponent: () => import('./lists/body-measures.page').then((m) => m.BodyMeasuresPage),
  },
  {
    path: 'user-profile/records/body-measures/details',
    title: 'bodyMeasure',
    loadComponent: () => import('./body/body-measure-details.page').then((m) => m.BodyMeasureDetailsPage),
  },
  {
    path: 'user-profile/records/body-measures/details/add-or-edit',
    title: 'enter_results',
    data: { hasFooter: false },
    loadComponent: () => import('./body/add-or-edit-body-result.page').then((m) => m.AddOrEditBodyResultPage),
  },
  {
    path: 'user-profile/records/benchmark-categories',
    title: 'benchmark_categories',
    loadComponent: () => import('./lists/benchmark-categories.page').then((m) => m.BenchmarkCategoriesPage),
  },
  {
    path: 'user-profile/records/benchmark-categories/benchmarks',
    title: 'benchmarks',
    loadComponent: () => import('./lists/benchmarks.page').then((m) => m.BenchmarksPage),
  },
  {
    path: 'user-profile/records/benchmark-categories/custom-benchmarks',
    title: 'custom_benchmarks',
    loadComponent: () => import('./favourites/custom-benchmarks.page').then((m) => m.CustomBenchmarksPage),
  },
  {
    path: 'user-profile/records/benchmark-categories/benchmarks/details',
    title: 'mwods.benchmark',
    loadComponent: () => import('./benchmark/benchmark-details.page').then((m) => m.BenchmarkDetailsPage),
  },
  {
    path: 'user-profile/records/benchmark-categories/benchmarks/details/add-or-edit',
    title: 'enter_results',
    data: { hasFooter: false },
    // This page lies with the workouts and not with the records, unlike the others here.
    loadComponent: () =>
      import('../workouts/saving/add-or-edit-benchmark-result.page').then((m) => m.AddOrEditBenchmarkResultPage),
  },
];
