/*
 * Builds the notices that members find in the app, and offers the helper that makes a single one.
 * createNotices calls notice once per entry, and notice fills in defaults before it lays the given
 * fields over them. The ids come from one counter shared by the whole module. Days are written as
 * offsets that are turned into dates when the call runs, so the list moves along with the current
 * day.
 */
import { at } from '../dates.ts';

/** What the centre tells one member in the app. */
export interface Notice {
  id: number;
  memberId: number;
  /** Type and page under the names that the app knows. */
  type: string;
  /**
   * May be empty, as in the welcome notice of type other, so a reader can't count on a page to
   * open.
   */
  page: string;
  title: string;
  message: string;
  sentAt: Date;
  /** What the page needs. */
  extra: Record<string, unknown> | number[];
  /** The name of a drawing. */
  image: string;
  /** Shown in the list before. */
  isPreviewed: boolean;
  isRead: boolean;
  /** A free place that it offers; without an end to whoever is first. */
  place: { sessionId: number; until: number | null } | null;
}

const MARTA = 1201;
const LEO = 1202;
const EMMA = 1203;
const NURIA = 1217;

/**
 * Raised before use, so the first notice gets 9501. It is never reset: a second call of
 * createNotices goes on after the last id instead of repeating ids.
 */
let lastNotice = 9500;

/**
 * The given fields are spread last and win over the defaults, and over the id and the positional
 * values too. sentAt is the moment of the call unless given.
 */
export const notice = (
  memberId: number,
  type: string,
  page: string,
  title: string,
  message: string,
  given: Partial<Notice> = {},
): Notice => ({
  id: ++lastNotice,
  memberId,
  type,
  page,
  title,
  message,
  sentAt: new Date(),
  extra: {},
  image: '',
  isPreviewed: false,
  isRead: false,
  place: null,
  ...given,
});

/**
 * Ids inside extra come as numbers or as text: id_activity_calendar is 500 in one notice and '528'
 * in another. The signature notice holds an array instead of an object.
 */
export function createNotices(): Notice[] {
  return [
    notice(MARTA, 'conversation', 'conversation', 'Leo Ferrer Soler', 'La tengo yo. Te la llevo mañana a yoga.', {
      sentAt: at(-1, '20:32'),
      extra: { id_conversation: '801' },
    }),
    notice(MARTA, 'booking_reminder', 'activity', 'Mañana tienes yoga suave', 'A las 18:30, con Clara Mestre.', {
      sentAt: at(0, '00:01'),
      extra: { id_activity_calendar: 500 },
    }),
    notice(MARTA, 'post', 'post', 'Torneo de pádel por parejas', '', {
      sentAt: at(-2, '12:30'),
      extra: { id_post: 902 },
      image: 'padel',
      isPreviewed: true,
    }),
    notice(LEO, 'available_spot', 'activity', 'Plaza libre en aquagym', 'Mañana, 16:00 - 16:45 · Piscina', {
      sentAt: at(0, '00:03'),
      extra: { id_activity_calendar: '528' },
    }),
    notice(LEO, 'available_spot', 'course', 'Plaza libre en Mejora tu estilo', 'Ocho semanas de natación para adultos', {
      sentAt: at(0, '00:02'),
      extra: { id_course: 73 },
    }),
    notice(EMMA, 'booking_confirmation', 'confirm-activity', 'You are in: Yoga suave', 'Tomorrow at 18:30.', {
      sentAt: at(-1, '10:00'),
      extra: { id_activity_calendar: 500 },
    }),
    notice(NURIA, 'payment', 'financial', 'Tienes un pago pendiente', 'Puedes pagarlo desde la app.', { sentAt: at(0, '00:02') }),
    notice(NURIA, 'booking_cancelled', 'activity', 'Hemos cancelado tu clase', 'Éramos muy pocos. Lo sentimos.', {
      sentAt: at(-1, '17:20'),
      extra: { id_activity_calendar: 563 },
    }),
    notice(NURIA, 'activity', 'my-activities', 'Tienes plaza en pilates con máquinas', '', { sentAt: at(-1, '09:40') }),
    notice(NURIA, 'terms_and_conditions_document_signature_required', 'documents', 'Firma las normas del centro', '', {
      sentAt: at(-3, '08:00'),
      extra: [1],
    }),
    notice(NURIA, 'financial_penalty', 'penalties', 'Penalización por no venir', 'Debes 5 € por la clase del lunes.', {
      sentAt: at(-5, '21:00'),
    }),
    notice(NURIA, 'wod', 'whiteboard', 'Ya puedes ver el WOD de hoy', '', { sentAt: at(-8, '06:00'), extra: { id_wod: 701 } }),
    notice(NURIA, 'other', '', 'Bienvenida a Talvo', 'Nos alegra verte por aquí.', { sentAt: at(-370, '10:00') }),
  ];
}
