import type { CourseCategory } from '@app/models/sessions/categories/course-category';

/** One level up in the tree of course categories: null is its top. A parent that the app doesn't know changes nothing. */
export function parentOf(category: CourseCategory, categories: readonly CourseCategory[]): CourseCategory | null {
  if (category.parentCategoryId === null) return null;
  return categories.find(({ id }) => id === category.parentCategoryId) ?? category;
}

/** How many steps lead from this category back to the top. */
export function stepsToTop(category: CourseCategory | null, categories: readonly CourseCategory[]): number {
  const parent = category && parentOf(category, categories);
  return parent === category ? 0 : 1 + stepsToTop(parent, categories);
}
