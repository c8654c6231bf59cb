import { at } from '../dates.ts';
import { TALVO } from './centers.ts';

/** A ticket that people without an account can buy. */
export interface GuestOffer {
  id: number;
  centerId: number;
  name: string;
  price: number;
  validFor: string | null;
  validUntil: Date | null;
  /** How long the holder may stay: 0 for as long as they like, null where nobody counts. */
  hours: number | null;
  maxPerSale: number | null;
  soldSince: Date | null;
  soldUntil: Date | null;
  notes: string;
}

/** What one guest bought in one go; theirs once it is paid. */
export interface GuestSale {
  id: number;
  offerId: number;
  isPaid: boolean;
  at: Date;
  codes: string[];
}

export function createGuestOffers(): GuestOffer[] {
  const offer = (id: number, name: string, price: number, given: Partial<GuestOffer> = {}): GuestOffer => ({
    id,
    centerId: TALVO,
    name,
    price,
    validFor: null,
    validUntil: null,
    hours: null,
    maxPerSale: null,
    soldSince: null,
    soldUntil: null,
    notes: '<p>Enseña el código en el torno.</p><p>Trae toalla y candado.</p>',
    ...given,
  });
  return [
    offer(881, 'Entrada de un día', 9, { validUntil: at(90, '23:59'), hours: 3, maxPerSale: 4 }),
    offer(882, 'Jornada de puertas abiertas', 0, { validFor: '30D', hours: 0, maxPerSale: 2 }),
    offer(883, 'Clinic de pádel de Navidad', 15, { soldUntil: at(-1, '23:59') }),
    offer(884, 'Noche de spinning', 6, { soldSince: at(7, '10:00'), maxPerSale: 4 }),
  ];
}
