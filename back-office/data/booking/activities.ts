/*
 * Builds the activities that can be booked and the categories that group them by centre. Besides
 * name and picture, an activity carries the rules for booking it: age limits, language, the
 * memberships that include it, and how and where it is paid and booked. Most activities keep the
 * defaults of a small local helper and name only the rules in which they differ.
 */
import { ANCLA, TALVO } from '../centers.ts';

export interface ActivityCategory {
  id: number;
  centerId: number;
  name: string;
  /** Classes of the icon font. */
  image: string;
  /** Opens with the month instead of the day. */
  monthly: boolean;
}

export interface Activity {
  /**
   * Must match a category's id; through it the activity gets its centre and the choice between
   * opening by day or by month.
   */
  id: number;
  categoryId: number;
  name: string;
  /**
   * A bare picture name such as 'spinning', unlike the category's image, which holds icon font
   * classes.
   */
  image: string;
  /**
   * HTML: the helper below puts the text into a paragraph.
   */
  description: string;
  /**
   * Null means no limit on this side; the two bounds are independent. Activity 13 is for ages 14
   * to 70, activity 18 for 3 to 10.
   */
  minAge: number | null;
  maxAge: number | null;
  /** As the app's records number languages; null where it doesn't matter. */
  languageId: number | null;
  /** Memberships that include one class a day. */
  includedIn: number[];
  /** A voucher of the member pays it without being asked. */
  paidByVoucher: boolean;
  /** Booked online it must be paid soon, or the place is lost. */
  paidOnline: boolean;
  /**
   * True by default. Activity 21 is the exception and sends members to reception in its
   * description.
   */
  bookedOnline: boolean;
}

/**
 * Membership id that activities 11 and 13 list in includedIn; the other activities are included in
 * none.
 */
const FULL_MEMBERSHIP = 861;
const SPANISH = 2;
const ENGLISH = 1;

/**
 * Categories 3 and 5 are monthly, so the workshops and the half-hour gym slots follow the month.
 */
export function createActivityCategories(): ActivityCategory[] {
  return [
    { id: 1, centerId: TALVO, name: 'Clases dirigidas', image: 'fal fa-yoga', monthly: false },
    { id: 2, centerId: TALVO, name: 'Agua', image: 'fal fa-swimmer', monthly: false },
    { id: 3, centerId: TALVO, name: 'Talleres', image: 'fal fa-dumbbell', monthly: true },
    { id: 5, centerId: TALVO, name: 'Turnos de sala', image: 'fal fa-dumbbell', monthly: true },
    { id: 4, centerId: ANCLA, name: 'Entrenamientos', image: 'fal fa-dumbbell', monthly: false },
  ];
}

export function createActivities(): Activity[] {
  // The given rules are spread last and win over the defaults. Without them an activity has no age
  // limits, no language and no membership that includes it, is booked online, and needn't be paid
  // soon. An empty description stays empty instead of becoming an empty paragraph.
  const activity = (
    id: number,
    categoryId: number,
    name: string,
    image: string,
    description: string,
    given: Partial<Activity> = {},
  ): Activity => ({
    id,
    categoryId,
    name,
    image,
    description: description && `<p>${description}</p>`,
    minAge: null,
    maxAge: null,
    languageId: null,
    includedIn: [],
    paidByVoucher: false,
    paidOnline: false,
    bookedOnline: true,
    ...given,
  });
  return [
    activity(11, 1, 'Spinning', 'spinning', 'Cuarenta y cinco minutos de subidas, llanos y buena música. Trae toalla.', {
      includedIn: [FULL_MEMBERSHIP],
    }),
    activity(12, 1, 'Yoga suave', 'yoga', 'Para soltar espalda y cadera, también si nunca lo has probado.', { paidOnline: true }),
    activity(13, 1, 'Fuerza total', 'dumbbell', 'Circuito con peso libre. Te ajustamos las cargas.', {
      includedIn: [FULL_MEMBERSHIP],
      minAge: 14,
      maxAge: 70,
    }),
    activity(14, 2, 'Aquagym', 'swimming', 'Ejercicio completo sin impacto, en la piscina pequeña.', { paidByVoucher: true }),
    activity(15, 4, 'WOD de la mañana', 'kettlebell', 'Calentamiento, fuerza y el WOD del día.'),
    activity(16, 1, 'Pilates con máquinas', 'yoga', 'Grupos de seis en el reformer.'),
    activity(17, 3, 'Taller: comer para entrenar', 'bottle', 'Qué comer antes y después, con ejemplos para la semana.', {
      languageId: SPANISH,
    }),
    activity(18, 2, 'Chapoteo en familia', 'swimming', 'Juegos en el agua para los más pequeños.', { minAge: 3, maxAge: 10 }),
    activity(19, 1, 'Stretching in English', 'yoga', 'An easy half hour after work.', { languageId: ENGLISH }),
    activity(20, 1, 'Sala de fitness', 'dumbbell', 'Tu hora en la sala, sin colas en las máquinas.'),
    activity(22, 1, 'Pase de día', 'dumbbell', 'Entra y sal cuando quieras.'),
    activity(23, 5, 'Zona de cardio', 'spinning', 'Media hora de cintas, remos y bicis.'),
    activity(24, 5, 'Zona de pesas', 'dumbbell', 'Media hora de peso libre y racks.'),
    activity(25, 5, 'Zona funcional', 'kettlebell', 'Media hora de kettlebells, cuerdas y cajas.'),
    activity(21, 3, 'Valoración con fisio', 'dumbbell', 'Pide cita en recepción.', { bookedOnline: false }),
  ];
}
