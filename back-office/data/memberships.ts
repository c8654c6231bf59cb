import { at } from '../dates.ts';

/** As the app's records number them. */
export const MembershipStatus = { EXPIRED: 0, ACTIVE: 1, PAUSED: 2, TO_BE_ACTIVE: 3, CANCELLED: 4, SEPA_PENDING: 5 } as const;
/** Whether the terms of a membership were agreed to; numbered by the app too. */
export const Terms = { NOT_NECESSARY: -1, OPEN: 0, ACCEPTED: 1, SIGNED: 2 } as const;

/** One way to pay a membership. */
export interface MembershipProfile {
  id: number;
  membershipId: number;
  name: string;
  price: number;
  joiningFee: number;
  /** Months between payments; 0 for a single payment. */
  paymentFrequency: number;
  /** "3M"; null with a last day, or without any end. */
  validFor: string | null;
  validUntil: Date | null;
  /** A length, "END_OF_MEMBERSHIP" or none. */
  commitment: string | null;
  minAge: number;
  maxAge: number;
}

/** A membership that a member holds. */
export interface HeldMembership {
  id: number;
  memberId: number;
  membershipId: number;
  name: string;
  profileName: string;
  status: number;
  price: number;
  joiningFee: number;
  paymentFrequency: number;
  boughtAt: Date;
  validSince: Date;
  validUntil: Date | null;
  pausedAt: Date | null;
  reactivatesAt: Date | null;
  renewsAt: Date | null;
  commitmentEndsAt: Date | null;
  canCancelOnline: boolean;
  /** When the member cancelled it; it lasts until its last day all the same. */
  cancelledAt: Date | null;
  /** The document that the member agreed to when buying. */
  documentId: number | null;
}

/** What the centre says of the memberships that it sells, and what it asks to agree to. */
export const MEMBERSHIP_TEXTS: Record<number, { description: string; documentId: number | null }> = {
  861: { description: '<p>Entra cuando quieras: piscina, sala y todas las clases dirigidas.</p>', documentId: null },
  862: { description: '<p>De lunes a viernes, hasta las dos de la tarde.</p>', documentId: 1 },
};

export function createMembershipProfiles(): MembershipProfile[] {
  const profile = (id: number, membershipId: number, name: string, price: number, given: Partial<MembershipProfile> = {}) => ({
    id,
    membershipId,
    name,
    price,
    joiningFee: 0,
    paymentFrequency: 1,
    validFor: null,
    validUntil: null,
    commitment: null,
    minAge: 0,
    maxAge: 120,
    ...given,
  });
  return [
    profile(871, 861, 'Mes a mes', 38, { joiningFee: 15, validFor: '1Y', commitment: '12M', minAge: 18 }),
    profile(872, 861, 'De una vez', 399, { paymentFrequency: 0, validFor: '1Y', commitment: 'END_OF_MEMBERSHIP' }),
    profile(873, 861, 'Por trimestres', 110, { paymentFrequency: 3, validFor: '1Y' }),
    profile(874, 861, 'Sin compromiso', 49, { validFor: '1M' }),
    profile(875, 861, '', 42, { joiningFee: 15 }),
    profile(876, 862, 'Todo el año', 29, { joiningFee: 10 }),
    profile(877, 862, 'Hasta el verano', 150, { paymentFrequency: 0, validUntil: at(180) }),
    profile(878, 862, 'Joven', 19, { maxAge: 25 }),
  ];
}

export function createHeldMemberships(): HeldMembership[] {
  const { EXPIRED, PAUSED, TO_BE_ACTIVE, CANCELLED, SEPA_PENDING } = MembershipStatus;
  const held = (id: number, memberId: number, given: Partial<HeldMembership> = {}): HeldMembership => ({
    id,
    memberId,
    membershipId: 861,
    name: 'Cuota completa',
    profileName: 'Mes a mes',
    status: MembershipStatus.ACTIVE,
    price: 42,
    joiningFee: 15,
    paymentFrequency: 1,
    boughtAt: at(-170),
    validSince: at(-165),
    validUntil: null,
    pausedAt: null,
    reactivatesAt: null,
    renewsAt: at(200),
    commitmentEndsAt: null,
    canCancelOnline: true,
    cancelledAt: null,
    documentId: 1,
    ...given,
  });
  /** Hers are in every state but active, so that she pays her classes. */
  const ofNuria = (id: number, name: string, status: number, given: Partial<HeldMembership> = {}): HeldMembership =>
    held(id, 1217, { membershipId: 862, name, status, price: 29, renewsAt: null, documentId: null, ...given });
  return [
    held(301, 1201),
    held(302, 1203, { commitmentEndsAt: at(45) }),
    held(303, 1212, { renewsAt: at(6) }),
    held(304, 1211),
    held(305, 1230),
    ofNuria(311, 'Cuota familiar completa con piscina y fines de semana', SEPA_PENDING, { price: 64, documentId: 2 }),
    ofNuria(312, 'Natación de mañanas', PAUSED, { pausedAt: at(0), reactivatesAt: at(59), canCancelOnline: false }),
    ofNuria(313, 'Cuota de mañanas', TO_BE_ACTIVE, {
      profileName: 'Hasta el verano',
      price: 0,
      joiningFee: 0,
      paymentFrequency: 0,
      boughtAt: at(-1),
      validSince: at(12),
      validUntil: at(180),
    }),
    ofNuria(314, 'Cuota de verano', EXPIRED, { boughtAt: at(-300), validSince: at(-300), validUntil: at(-210) }),
    ofNuria(315, 'Pase de Navidad', EXPIRED, { boughtAt: at(-400), validSince: at(-380), validUntil: at(-365) }),
    ofNuria(316, 'Cuota de tardes', CANCELLED, { validUntil: at(-20) }),
  ];
}
