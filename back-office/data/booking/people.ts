import { FieldId } from '../fields.ts';
import { createMembers, type Member } from '../members.ts';

/** She has bookings in every state that they can be in, so that marta stays a member of every day. */
export const NURIA = 1217;

export function createNuria(): Member {
  const [usual] = createMembers();
  return {
    ...usual,
    id: NURIA,
    username: 'nuria',
    password: 'nuria-2027',
    membershipNumber: `T-${NURIA}`,
    fields: {
      ...usual.fields,
      [FieldId.FIRST_NAME]: 'Nuria',
      [FieldId.LAST_NAME]: 'Belda Marco',
      [FieldId.EMAIL]: 'nuria@correo.example',
    },
    mayBeAskedForReview: false,
  };
}

/** Members who fill the classes and courts. Nobody signs in as one of them. */
export interface Regular {
  id: number;
  name: string;
  /** Some keep their name from the others. */
  showsName: boolean;
}

const NAMES = [
  'Aitana Romero',
  'Bruno Gil',
  'Carla Fuentes',
  'Dani Olmos',
  'Eva Pastor',
  'Fran Lledó',
  'Gema Ruiz',
  'Héctor Sanz',
  'Irene Vives',
  'Jaume Torres',
  'Laia Benet',
  'Marcos Díaz',
  'Nieves Ferri',
  'Óscar Millán',
  'Paula Sempere',
  'Quique Ros',
  'Rosa Llopis',
  'Samuel Vidal',
  'Teresa Giner',
  'Unai Prat',
  'Vega Campos',
  'Xavi Monzó',
  'Yolanda Sáez',
  'Zoe Martí',
];

export const REGULARS: readonly Regular[] = NAMES.map((name, index) => ({ id: 3001 + index, name, showsName: index % 6 !== 5 }));

/** The ids of so many of them, from one of them on. */
export function regulars(count: number, first = 0): number[] {
  return Array.from({ length: count }, (_, index) => REGULARS[(first + index) % REGULARS.length].id);
}
