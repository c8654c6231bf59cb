/*
 * Finds what a session and its category are called, by way of its activity or else its course.
 */
import type { Session } from '../../../data/booking/sessions.ts';
import { find, type World } from '../../../world.ts';

export function sessionName({ activities, courses }: World, { activityId, courseId }: Session): string {
  return find(activities, activityId)?.name ?? find(courses, courseId)?.name ?? '';
}

/**
 * Has no empty fallback like sessionName: a session without a known activity or course throws
 * here.
 */
export function categoryName(world: World, { activityId, courseId }: Session): string {
  const activity = find(world.activities, activityId);
  if (activity) return find(world.activityCategories, activity.categoryId)!.name;
  return find(world.courseCategories, find(world.courses, courseId)!.categoryId)!.name;
}
