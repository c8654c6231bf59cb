import { at, VISIBLE_DAYS } from '../../dates.ts';
import { backdate, debt, debtToPaySoon, paidDebt, type Debt } from './debts.ts';
import { NURIA, regulars } from './people.ts';

/** Why a member lost a place, as the app's texts number it. */
export const LossReason = { BY_CENTER: 0, TOO_FEW: 1, BY_MEMBER: 2, NOT_PAID: 3, CENTERS_OWN: 4 } as const;

/** What a late cancellation costs, as the app's records number it. */
export const LateCost = { PAYMENT: 0, VOUCHER_USE: 1, EITHER: 2 } as const;

/** A field of the centre's own booking form. */
export interface FormField {
  name: string;
  label: string;
  type: 'text' | 'select' | 'number' | 'textarea';
  required: boolean;
  values: { value: string; label: string }[];
}

/** A member's place in a session or a course. */
export interface Place {
  memberId: number;
  debt: Debt;
  guests: number;
  /** The unit of equipment; null for no preference. */
  unit: number | null;
  attended: boolean;
  cancelledAt: Date | null;
  loss: { reason: number; text: string } | null;
  /** Left too late: the use of the voucher is gone. */
  lostUse: boolean;
  /** The last day in a course that the member leaves on a date set in advance. */
  leavingOn: Date | null;
  /** Booked as a part of a pack, and only to be cancelled with it. */
  packId: number | null;
}

/** One class on the calendar, or one day of a course. */
export interface Session {
  id: number;
  /** Either of the two is set. */
  activityId: number | null;
  courseId: number | null;
  start: Date;
  end: Date;
  cancelled: boolean;
  /** Why the centre cancelled it: 1 stands for too few people, 0 for the centre's own text. */
  cancelReason: { code: number; text: string } | null;
  trainer: string;
  resourceIds: number[];
  capacity: number;
  waitingCapacity: number;
  price: number;
  /** Of the first guest, the second, and so on. */
  guestPrices: number[];
  deposit: number;
  equipment: { name: string; quantity: number } | null;
  opensAt: Date | null;
  /** Until so many hours before the start it can be left for nothing; null when never. */
  freeHours: number | null;
  late: { cost: number; price: number; useWithoutQueue: boolean } | null;
  /** It only takes place with so many people. */
  minimum: { people: number; hoursBefore: number; confirmed: boolean } | null;
  terms: string;
  form: FormField[];
  training: string;
  wodId: number | null;
  /** Doors open to those booked from an hour before the start. */
  doors: { id: number; name: string }[];
  video: string;
  /** Where those who take part from home meet. */
  meeting: { id: string; password: string; url: string } | null;
  places: Place[];
  /** In the order in which they wait. */
  waiting: number[];
  /** Those of them who want to decide when a place comes free, instead of getting it at once. */
  asked: number[];
  /** A free place that the first in line may take before the others. */
  heldFor: { memberId: number; until: number } | null;
}

export const place = (memberId: number, owed: Debt, given: Partial<Place> = {}): Place => ({
  memberId,
  debt: owed,
  guests: 0,
  unit: null,
  attended: true,
  cancelledAt: null,
  loss: null,
  lostUse: false,
  leavingOn: null,
  packId: null,
  ...given,
});

const others = (count: number, first = 0): Place[] => regulars(count, first).map((id) => place(id, debt(0)));

export function newSession(id: number, start: Date, minutes: number, given: Partial<Session>): Session {
  backdate(
    (given.places ?? []).map((taken) => taken.debt),
    start,
  );
  return {
    id,
    activityId: null,
    courseId: null,
    start,
    end: new Date(start.getTime() + minutes * 60_000),
    cancelled: false,
    cancelReason: null,
    trainer: '',
    resourceIds: [],
    capacity: 12,
    waitingCapacity: 4,
    price: 0,
    guestPrices: [],
    deposit: 0,
    equipment: null,
    opensAt: null,
    freeHours: 2,
    late: null,
    minimum: null,
    terms: '',
    form: [],
    training: '',
    wodId: null,
    doors: [],
    video: '',
    meeting: null,
    places: [],
    waiting: [],
    asked: [],
    heldFor: null,
    ...given,
  };
}

const DOOR = { id: 31, name: 'Entrada principal' };
const ROOM_DOOR = { id: 32, name: 'Sala de ciclo' };

/** How a class of each activity usually is. */
const USUAL: Record<number, Partial<Session> & { minutes: number }> = {
  11: {
    minutes: 45,
    trainer: 'Sergio Lara',
    price: 8,
    equipment: { name: 'Bicicleta', quantity: 14 },
    capacity: 14,
    resourceIds: [46],
    doors: [DOOR, ROOM_DOOR],
  },
  12: { minutes: 60, trainer: 'Clara Mestre', price: 6.5, guestPrices: [5, 8], capacity: 10, resourceIds: [45] },
  13: {
    minutes: 50,
    trainer: 'Iván Costa',
    price: 9,
    capacity: 12,
    resourceIds: [45],
    training: '<p>3 × 8 sentadillas, 3 × 10 remos y plancha.</p>',
  },
  14: { minutes: 45, trainer: 'Noelia Ribes', price: 5.5, capacity: 10, resourceIds: [44] },
  15: { minutes: 60, trainer: 'Álex Noguera', capacity: 12 },
  16: { minutes: 55, trainer: 'Clara Mestre', price: 14, deposit: 4, capacity: 6, resourceIds: [45] },
  17: {
    minutes: 120,
    trainer: 'Dra. Pilar Soto',
    price: 18,
    guestPrices: [18, 18],
    capacity: 20,
    minimum: { people: 8, hoursBefore: 24, confirmed: false },
    terms: '<p>Si no puedes venir, avísanos con un día. Las recetas son para tu uso personal.</p>',
    form: [
      { name: 'alergias', label: '¿Tienes alguna alergia?', type: 'text', required: false, values: [] },
      {
        name: 'objetivo',
        label: '¿Qué buscas?',
        type: 'select',
        required: true,
        values: [
          { value: 'energia', label: 'Más energía' },
          { value: 'peso', label: 'Cuidar mi peso' },
        ],
      },
    ],
  },
  18: { minutes: 40, trainer: 'Noelia Ribes', price: 4, guestPrices: [4, 4, 4], capacity: 12, resourceIds: [44] },
  19: { minutes: 30, trainer: 'Emily Ward', capacity: 8, resourceIds: [45] },
  20: { minutes: 60, capacity: 30, doors: [DOOR] },
  21: { minutes: 30, trainer: 'Marc Vila', price: 30, capacity: 1 },
  22: { minutes: 23 * 60 + 50, capacity: 40, doors: [DOOR] },
  23: { minutes: 30, capacity: 8, doors: [DOOR] },
  24: { minutes: 30, capacity: 8, doors: [DOOR] },
  25: { minutes: 30, capacity: 8, doors: [DOOR] },
};

function classOf(id: number, activityId: number, start: Date, given: Partial<Session> = {}): Session {
  const { minutes, ...usual } = USUAL[activityId];
  return newSession(id, start, minutes, { ...usual, activityId, ...given });
}

const full = (activityId: number): Place[] => others(USUAL[activityId].capacity!);

/** The classes of a day, and on which days of the week they are given, counted from today. */
const PROGRAMME: [time: string, activityId: number, days: number[]][] = [
  ['07:30', 11, [0, 1, 3, 5]],
  ['09:30', 13, [0, 1, 2, 3, 4]],
  ['10:30', 14, [0, 2, 4]],
  ['12:00', 19, [1, 4]],
  ['13:30', 20, [0, 1, 2, 3, 4, 5, 6]],
  ['17:30', 12, [0, 2, 3, 5]],
  ['18:00', 18, [2, 5]],
  ['19:00', 11, [0, 1, 4]],
  ['19:30', 13, [1, 3]],
  ['20:30', 16, [0, 2, 4]],
  ['21:15', 20, [0, 1, 2, 3, 4]],
];
const WEEKS = 5;
const DAYS_OPEN = 14;

/** The usual weeks: the nearer the day, the fuller the class. */
function createProgramme(): Session[] {
  return Array.from({ length: WEEKS * 7 }, (_, day) =>
    PROGRAMME.flatMap(([time, activityId, days], index) => {
      if (!days.includes(day % 7)) return [];
      const { capacity } = USUAL[activityId];
      const taken = Math.max(0, Math.min(capacity! - 1, Math.round(capacity! * (1 - day / 10) - ((day + index) % 4))));
      return classOf(1000 + day * 20 + index, activityId, at(day, time), {
        places: others(taken, day + index),
        opensAt: at(day - DAYS_OPEN, '08:00'),
      });
    }),
  ).flat();
}

const GYM_ZONES = [23, 24, 25];
const SLOTS_A_DAY = 34;

/** A turn in the gym every half hour, from 06:00 on: a thousand a month. */
function createGymTurns(): Session[] {
  return Array.from({ length: (VISIBLE_DAYS + 1) * SLOTS_A_DAY }, (_, index) => {
    const [day, slot] = [Math.floor(index / SLOTS_A_DAY), index % SLOTS_A_DAY];
    const start = at(day, `${6 + Math.floor(slot / 2)}:${slot % 2 ? '30' : '00'}`);
    return classOf(20_000 + index, GYM_ZONES[slot % GYM_ZONES.length], start, { places: others((day + slot) % 5) });
  });
}

/** Classes of the next days that can be booked, each in another state. */
function createChoices(): Session[] {
  const gone = new Date(Date.now() + 4 * 60_000);
  return [
    classOf(520, 12, at(1, '10:00'), { places: full(12), waiting: regulars(2, 14) }),
    classOf(521, 12, at(1, '12:00'), { places: full(12), waiting: regulars(4, 14) }),
    classOf(522, 11, at(3, '20:15'), { places: others(13).map((taken, index) => ({ ...taken, unit: index + 2 })) }),
    classOf(523, 16, at(2, '11:00'), {
      places: others(5),
      waiting: regulars(1, 15),
      heldFor: { memberId: regulars(1, 15)[0], until: Number.POSITIVE_INFINITY },
    }),
    classOf(524, 13, at(3, '12:30'), { opensAt: gone }),
    classOf(525, 13, at(2, '13:00'), { cancelled: true, cancelReason: { code: 1, text: '' }, places: others(2) }),
    classOf(526, 17, at(6, '18:00'), { places: others(5) }),
    classOf(527, 21, at(2, '16:00')),
    classOf(528, 14, at(1, '16:00'), { places: others(4) }),
    classOf(529, 13, at(3, '16:30'), { places: others(4), guestPrices: [6.5, 6.5], wodId: 701 }),
    classOf(530, 15, at(1, '19:00'), { places: full(15), waiting: regulars(2, 14) }),
    classOf(531, 15, at(2, '07:00'), { places: others(11), waiting: [1216] }),
    classOf(532, 14, at(2, '16:00'), { places: others(2), guestPrices: Array.from({ length: 7 }, () => 5.5) }),
  ];
}

/** The everyday bookings of the demo members. */
function createEveryday(): Session[] {
  const paidWithVoucher = (price: number): Partial<Session> => ({
    places: [place(1201, debt(price, { voucher: 'Bono de 10 clases' })), ...others(6)],
  });
  return [
    classOf(500, 12, at(1, '18:30'), {
      places: [place(1201, debtToPaySoon(6.5, { renews: true })), place(1203, paidDebt(6.5)), ...others(5)],
    }),
    classOf(501, 11, at(2, '07:30'), { places: [place(1201, debt(0), { unit: 12 }), ...others(8)] }),
    classOf(502, 13, at(2, '19:00'), { places: full(13), waiting: [...regulars(1, 15), 1201] }),
    classOf(504, 14, at(4, '10:00'), {
      cancelled: true,
      cancelReason: { code: 0, text: 'La piscina pequeña está en mantenimiento.' },
      places: [place(1201, debt(0))],
    }),
    classOf(505, 13, at(1, '17:00'), { places: [place(1202, debt(0)), ...others(4)], wodId: 701 }),
    classOf(507, 13, at(-4, '19:30'), { places: [place(1202, debt(0)), ...others(9)], wodId: 703 }),
    classOf(506, 15, at(1, '07:00'), { places: [place(1216, debt(0)), ...others(6)] }),
    classOf(490, 12, at(-3, '18:30'), { places: [place(1201, paidDebt(6.5)), ...others(6)] }),
    classOf(491, 11, at(-9, '07:30'), { places: [place(1201, debt(0), { unit: 4 }), ...others(9)] }),
    classOf(492, 13, at(-33, '19:00'), { places: [place(1201, debt(4), { attended: false }), ...others(7)] }),
    classOf(493, 13, at(-5, '19:00'), {
      places: [place(1201, debt(0), { cancelledAt: at(-6, '12:00'), loss: { reason: LossReason.BY_MEMBER, text: '' } })],
    }),
    classOf(494, 12, at(-10, '18:30'), paidWithVoucher(6.5)),
    classOf(495, 12, at(-17, '18:30'), paidWithVoucher(6.5)),
    classOf(496, 11, at(-22, '07:30'), paidWithVoucher(8)),
    classOf(497, 12, at(-24, '18:30'), paidWithVoucher(6.5)),
  ];
}

/** One member's bookings, one for each way to pay, to leave and to lose a place. */
function createEveryState(): Session[] {
  const mine = (owed: Debt, given: Partial<Place> = {}): Place => place(NURIA, owed, given);
  const late = (cost: number, useWithoutQueue = false): Partial<Session> => ({
    freeHours: 24 * 30,
    late: { cost, price: 5, useWithoutQueue },
  });
  const refunded = paidDebt(14);
  refunded.refund();
  const lost = (id: number, day: number, reason: number, text = '', given: Partial<Place> = {}): Session =>
    classOf(id, 16, at(day, '09:00'), {
      places: [mine(debt(14), { cancelledAt: at(day - 1, '10:00'), loss: { reason, text }, ...given }), ...others(3)],
    });
  return [
    classOf(540, 16, at(1, '09:00'), { places: [mine(debt(14, { deposit: 4 })), ...others(3)] }),
    classOf(541, 16, at(2, '09:00'), { places: [mine(debt(14, { deposit: 4, paid: 4 })), ...others(3)] }),
    classOf(542, 16, at(3, '09:00'), { places: [mine(debt(14, { paid: 6 })), ...others(2)] }),
    classOf(543, 16, at(4, '09:00'), { places: [mine(debt(14, { collection: 'debit' })), ...others(3)] }),
    classOf(544, 14, at(5, '09:00'), { places: [mine(debt(5.5, { voucher: 'Bono de 10 clases' })), ...others(4)] }),
    classOf(545, 12, at(1, '11:30'), {
      places: [mine(paidDebt(19.5), { guests: 2 }), ...others(3)],
      video: '<iframe title="Yoga suave" src="https://www.youtube.com/embed/yoga-suave"></iframe>',
    }),
    classOf(546, 16, at(1, '13:00'), {
      ...late(LateCost.PAYMENT),
      places: [mine(paidDebt(14)), ...others(5)],
      waiting: regulars(2, 10),
    }),
    classOf(547, 14, at(2, '13:00'), {
      ...late(LateCost.PAYMENT, true),
      places: [mine(debt(5.5, { voucher: 'Bono de 10 clases' })), ...others(5)],
    }),
    classOf(548, 14, at(3, '13:00'), {
      ...late(LateCost.EITHER),
      places: [mine(debt(5.5, { voucher: 'Bono de 10 clases' })), ...others(9)],
      waiting: regulars(1, 12),
    }),
    classOf(549, 16, at(4, '13:00'), { ...late(LateCost.PAYMENT), places: [mine(paidDebt(14)), ...others(2)] }),
    classOf(550, 13, at(5, '13:00'), { freeHours: 24 * 30, places: [mine(debt(0)), ...others(6)] }),
    classOf(552, 17, at(8, '17:00'), {
      places: [mine(debt(18)), ...others(4)],
      meeting: { id: '812 4407 1190', password: 'talvo', url: 'https://video.talvo.example/taller' },
    }),
    classOf(551, 22, at(0, '00:05'), { places: [mine(debt(0)), ...others(11)] }),
    classOf(560, 11, at(-2, '07:30'), { places: [mine(debt(0), { unit: 7 }), ...others(9)] }),
    classOf(561, 16, at(-4, '09:00'), { places: [mine(paidDebt(14), { attended: false }), ...others(4)] }),
    lost(562, -6, LossReason.BY_CENTER),
    lost(563, -8, LossReason.TOO_FEW),
    lost(564, -10, LossReason.BY_MEMBER, '', { debt: debt(14, { voucher: 'Bono de 10 clases' }), lostUse: true }),
    lost(565, -12, LossReason.NOT_PAID),
    lost(566, -14, LossReason.CENTERS_OWN, 'Nos quedamos sin luz. Te hemos devuelto el dinero.', { debt: refunded }),
  ];
}

const EMMA = 1203;
const YEARS = 10;
const CLASSES_A_YEAR = 300;

/** What a member of ten years has behind her. */
function createHistory(): Session[] {
  return Array.from({ length: YEARS * CLASSES_A_YEAR }, (_, index) => {
    const [time, activityId] = PROGRAMME[index % PROGRAMME.length];
    const taken = place(EMMA, debt(index % 40 === 39 ? 4 : 0), { attended: index % 9 !== 0 });
    return classOf(100_000 + index, activityId, at(-2 - Math.floor((index * 365) / CLASSES_A_YEAR), time), { places: [taken] });
  });
}

export function createClasses(): Session[] {
  return [
    ...createProgramme(),
    ...createGymTurns(),
    ...createChoices(),
    ...createEveryday(),
    ...createEveryState(),
    ...createHistory(),
  ];
}
