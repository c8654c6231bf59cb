/*
 * Decides which places in a class or course count, and from that who is in it and whether it is
 * full. A course's sessions use the course's list of places instead of their own.
 */
import type { Course } from '../../../data/booking/courses.ts';
import { isHeld } from '../../../data/booking/debts.ts';
import type { Place, Session } from '../../../data/booking/sessions.ts';
import { find, type World } from '../../../world.ts';

const isTaken = ({ cancelledAt, debt }: Place): boolean => cancelledAt === null && isHeld(debt);

/** Whoever is in a course is in all of its sessions, until the day on which they leave it. */
function isThere({ courseId, start }: Session, place: Place): boolean {
  // With a leaving date of midnight on the 10th, the session on the evening of the 9th still
  // counts and that of the 10th doesn't.
  const stays = courseId === null || place.leavingOn === null || place.leavingOn >= start;
  return stays && isTaken(place);
}

const listOf = ({ courses }: World, { courseId, places }: Session): Place[] => find(courses, courseId)?.places ?? places;

export const placesOf = (world: World, session: Session): Place[] =>
  listOf(world, session).filter((place) => isThere(session, place));

export const placeOf = (world: World, session: Session, memberId: number): Place | undefined =>
  listOf(world, session).find((place) => place.memberId === memberId && isThere(session, place));

const hasLeft = ({ leavingOn }: Place): boolean => leavingOn !== null && leavingOn <= new Date();

export const placeInCourse = ({ places }: Course, memberId: number): Place | undefined =>
  places.find((taken) => taken.memberId === memberId && isTaken(taken) && !hasLeft(taken));

/**
 * A place counts its guests too: a member with two guests takes 3 of the capacity.
 */
export const countPeople = (places: readonly Place[]): number =>
  places.filter((taken) => isTaken(taken) && !hasLeft(taken)).reduce((sum, { guests }) => sum + 1 + guests, 0);

export const isFull = ({ places, capacity }: Session | Course): boolean => countPeople(places) >= capacity;
