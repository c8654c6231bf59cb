import { at, dayText, timeText, VISIBLE_DAYS } from '../../dates.ts';
import { TALVO } from '../centers.ts';
import { backdate, debt, debtToPaySoon, paidDebt, type Debt } from './debts.ts';
import { NURIA, regulars } from './people.ts';
import { LossReason, type FormField } from './sessions.ts';

/** How long a booking of a category can be. Without any choice there is a single one. */
export interface SlotLength {
  id: number;
  name: string;
  minutes: number;
  price: number;
}

export interface ResourceCategory {
  id: number;
  centerId: number;
  name: string;
  /** A file among the app's own pictures of categories. */
  image: string;
  notes: string;
  minUsers: number;
  maxUsers: number;
  /** Whether other players can, or must, be named; as the app's records number it. */
  naming: number;
  opens: string;
  closes: string;
  lengths: SlotLength[];
  /** Booked online it must be paid soon, or the slot is free again. */
  paidOnline: boolean;
  /** What somebody who plays alone may pay in advance. */
  deposit: number;
  bookedOnline: boolean;
  terms: string;
  form: FormField[];
}

export interface Resource {
  id: number;
  categoryId: number;
  venueId: number;
  name: string;
  image: string;
  description: string;
  bookableOnline: boolean;
  /** Members can switch it on; some centres want it paid at once. */
  light: { price: number; paidAtOnce: boolean } | null;
  /** Under repair on these days, counted from today. */
  closedDays: number[];
}

export interface Player {
  memberId: number;
  /** The member who brought this one along, or the player's own id. */
  hostedBy: number;
  debt: Debt;
  /** Only a guest without an account has a name here. */
  guestName: string;
}

export interface ResourceBooking {
  id: number;
  resourceId: number;
  ownerId: number;
  start: Date;
  end: Date;
  players: Player[];
  light: { isOn: boolean; isPaid: boolean };
  /** Until so many hours before the start it can be cancelled. */
  freeHours: number;
  /** Booked as a part of a pack, and only to be cancelled with it. */
  packId: number | null;
  cancelledAt: Date | null;
  loss: { reason: number; text: string } | null;
}

/** Guests of a court have ids too, so that each can be paid for. */
export const FIRST_GUEST = 800_000;
export function createResourceCategories(): ResourceCategory[] {
  const category = (id: number, name: string, image: string, given: Partial<ResourceCategory>): ResourceCategory => ({
    id,
    centerId: TALVO,
    name,
    image,
    notes: '',
    minUsers: 1,
    maxUsers: 4,
    naming: 1,
    opens: '08:00',
    closes: '22:00',
    lengths: [{ id: 0, name: '', minutes: 60, price: 12 }],
    paidOnline: false,
    deposit: 0,
    bookedOnline: true,
    terms: '',
    form: [],
    ...given,
  });
  return [
    category(31, 'Pádel', 'padel.svg', {
      notes: 'Trae tu pala o alquílala en recepción.',
      minUsers: 2,
      lengths: [
        { id: 1, name: 'Partido', minutes: 90, price: 20 },
        { id: 2, name: 'Partido corto', minutes: 60, price: 14 },
      ],
      paidOnline: true,
    }),
    category(32, 'Tenis', 'tennis.svg', { deposit: 3, terms: '<p>En la tierra batida se juega con suela de tenis.</p>' }),
    category(33, 'Calles de piscina', 'swimming.svg', {
      notes: 'El gorro es obligatorio.',
      maxUsers: 2,
      lengths: [{ id: 0, name: '', minutes: 30, price: 0 }],
    }),
    category(34, 'Salas', 'room.svg', { bookedOnline: false }),
    category(35, 'Campo de fútbol 7', 'football.svg', {
      minUsers: 4,
      maxUsers: 14,
      naming: 2,
      lengths: [{ id: 0, name: '', minutes: 60, price: 42 }],
      form: [{ name: 'equipo', label: 'Nombre del equipo', type: 'text', required: true, values: [] }],
    }),
  ];
}

export function createResources(): Resource[] {
  const resource = (
    id: number,
    categoryId: number,
    venueId: number,
    name: string,
    image: string,
    given: Partial<Resource> = {},
  ) => ({
    id,
    categoryId,
    venueId,
    name,
    image,
    description: '',
    bookableOnline: true,
    light: null,
    closedDays: [],
    ...given,
  });
  return [
    resource(41, 31, 1, 'Pádel 1', 'padel', {
      light: { price: 2, paidAtOnce: true },
      description: '<p>Cristal y césped nuevos.</p>',
    }),
    resource(42, 31, 1, 'Pádel 2', 'padel', { light: { price: 0, paidAtOnce: false } }),
    resource(47, 31, 1, 'Pádel 3', 'padel', { closedDays: [0, 1, 2] }),
    resource(43, 32, 2, 'Tenis de tierra', 'tennis', { light: { price: 3, paidAtOnce: false } }),
    resource(48, 33, 1, 'Calle 1', 'swimming'),
    resource(49, 33, 1, 'Calle 2', 'swimming'),
    resource(50, 35, 2, 'Campo 1', 'balls'),
    resource(44, 34, 1, 'Piscina pequeña', 'swimming', { bookableOnline: false }),
    resource(45, 34, 1, 'Sala azul', 'yoga', { bookableOnline: false }),
    resource(46, 34, 1, 'Sala de ciclo', 'spinning', { bookableOnline: false }),
  ];
}

export const player = (memberId: number, owed: Debt, hostedBy = memberId, guestName = ''): Player => ({
  memberId,
  hostedBy,
  debt: owed,
  guestName,
});

export function newBooking(
  id: number,
  resourceId: number,
  [start, end]: [Date, Date],
  players: Player[],
  given: Partial<ResourceBooking> = {},
): ResourceBooking {
  backdate(
    players.map((one) => one.debt),
    start,
  );
  return {
    id,
    resourceId,
    ownerId: players[0].memberId,
    start,
    end,
    players,
    light: { isOn: false, isPaid: false },
    freeHours: 12,
    packId: null,
    cancelledAt: null,
    loss: null,
    ...given,
  };
}

const booking = (
  id: number,
  resourceId: number,
  day: number,
  [from, to]: [string, string],
  players: Player[],
  given: Partial<ResourceBooking> = {},
): ResourceBooking => newBooking(id, resourceId, [at(day, from), at(day, to)], players, given);

/** The courts are busiest in the evening. */
function createOthersBookings(): ResourceBooking[] {
  const evenings: [resourceId: number, times: [string, string], days: (day: number) => boolean][] = [
    [41, ['18:30', '20:00'], (day) => day % 3 !== 2],
    [42, ['18:30', '20:00'], (day) => day % 2 === 0],
    [42, ['20:00', '21:30'], (day) => day % 4 !== 3],
    [47, ['18:30', '20:00'], (day) => day % 3 === 0],
    [43, ['19:00', '20:00'], (day) => day % 2 === 1],
    [48, ['08:00', '08:30'], () => true],
    [50, ['20:00', '21:00'], (day) => day % 7 === 4],
  ];
  return Array.from({ length: VISIBLE_DAYS }, (_, day) =>
    evenings.flatMap(([resourceId, times, isTaken], index) => {
      if (!isTaken(day)) return [];
      const players = regulars(2, day + index).map((id) => player(id, paidDebt(10)));
      return booking(2000 + day * 10 + index, resourceId, day, times, players);
    }),
  ).flat();
}

/** Kinds of booking number themselves apart: there is a session 500 too. */
export function createResourceBookings(): ResourceBooking[] {
  const lost = (id: number, day: number, reason: number, text = ''): ResourceBooking =>
    booking(id, 43, day, ['11:00', '12:00'], [player(NURIA, debt(12))], {
      cancelledAt: at(day - 1, '09:00'),
      loss: { reason, text },
    });
  return [
    booking(500, 41, 1, ['20:00', '21:30'], [player(1201, debt(5)), player(1202, debt(5), 1201), player(1203, paidDebt(5))]),
    booking(498, 43, -12, ['11:00', '12:00'], [player(1201, paidDebt(8))]),
    booking(497, 42, -20, ['20:00', '21:30'], [player(1201, debt(0))], {
      cancelledAt: at(-22, '09:00'),
      loss: { reason: LossReason.BY_MEMBER, text: '' },
    }),

    booking(540, 43, 2, ['17:00', '18:00'], [player(NURIA, debt(12, { deposit: 3 }))]),
    booking(541, 43, 3, ['17:00', '18:00'], [player(NURIA, debt(12, { deposit: 3, paid: 3 }))], {
      light: { isOn: true, isPaid: false },
    }),
    booking(
      542,
      41,
      4,
      ['17:00', '18:30'],
      [
        player(NURIA, debtToPaySoon(10, { renews: true })),
        player(FIRST_GUEST, debtToPaySoon(10, { renews: true }), NURIA, 'Invitado 1'),
      ],
    ),
    booking(543, 42, 5, ['17:00', '18:30'], [player(1201, paidDebt(10)), player(NURIA, debt(10))]),
    booking(544, 43, 6, ['17:00', '18:00'], [player(NURIA, debt(12, { collection: 'debit' }))], { freeHours: 24 * 30 }),
    booking(545, 43, 0, ['08:00', '22:00'], [player(NURIA, paidDebt(10)), player(1203, paidDebt(10))], {
      light: { isOn: true, isPaid: true },
    }),
    booking(550, 41, -5, ['17:00', '18:30'], [player(NURIA, debt(20, { voucher: 'Bono de pádel' }))]),
    lost(546, 7, LossReason.BY_CENTER),
    lost(547, -7, LossReason.TOO_FEW),
    lost(548, -9, LossReason.NOT_PAID),
    lost(549, -11, LossReason.CENTERS_OWN, 'La pista se inundó con la tormenta.'),
    ...createOthersBookings(),
  ];
}

export interface Slot {
  date: string;
  from: string;
  to: string;
  start: Date;
  end: Date;
}

/** The slots of a day, one after the other from opening to closing. */
export function slotsOf({ opens, closes }: ResourceCategory, { minutes }: SlotLength, day: Date): Slot[] {
  const [hour, minute] = opens.split(':').map(Number);
  const slots: Slot[] = [];
  for (let start = new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute); ;) {
    const end = new Date(start.getTime() + minutes * 60_000);
    if (dayText(end) !== dayText(start) || timeText(end) > closes) return slots;
    slots.push({ date: dayText(start), from: timeText(start), to: timeText(end), start, end });
    start = end;
  }
}
