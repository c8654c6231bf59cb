import { at, moveDates } from './dates.ts';
import type { Rule } from './control.ts';
import { createBenchmarkCategories, createBenchmarkResults, createBenchmarks } from './data/benchmarks.ts';
import { createActivities, createActivityCategories } from './data/booking/activities.ts';
import { createCourseCategories, createCourses, createCourseSessions } from './data/booking/courses.ts';
import { createPackBookings, createPackCategories, createPacks } from './data/booking/packs.ts';
import { createNuria } from './data/booking/people.ts';
import { createResourceBookings, createResourceCategories, createResources } from './data/booking/resources.ts';
import { createClasses } from './data/booking/sessions.ts';
import { createDiscountCodes, createVouchers, createVoucherUses } from './data/booking/vouchers.ts';
import { createCenters } from './data/centers.ts';
import { createConversations } from './data/chats.ts';
import { createAgreedDocuments, createDocuments } from './data/documents.ts';
import { createGuestOffers, type GuestSale } from './data/guest-tickets.ts';
import { createCrossCenterAccounts, createMembers } from './data/members.ts';
import { createHeldMemberships, createMembershipProfiles } from './data/memberships.ts';
import { createOrders } from './data/orders.ts';
import { createPendingPayments, createReceipts } from './data/payments.ts';
import { createPenalties, createPenaltyKinds } from './data/penalties.ts';
import { createNotices } from './data/notifications.ts';
import { createPosts } from './data/posts.ts';
import {
  createBodyMeasures,
  createBodyResults,
  createExerciseCategories,
  createExerciseResults,
  createExercises,
} from './data/records.ts';
import { createPurchasables, createPurchases, createShopCategories, createShopItems } from './data/shop.ts';
import { createWodBenchmarks, createWodResults, createWods } from './data/wods.ts';

/** A message that a real server would have sent by e-mail. */
export interface Mail {
  memberId: number;
  to: string;
  about: 'email' | 'password' | 'deletion';
  link: string;
  sentAt: Date;
}

/** Everything that the servers know and remember. */
export function createWorld() {
  const courses = createCourses();
  const purchases = [...createPurchases(), ...createVouchers()];
  return {
    today: at(0),
    centers: createCenters(),
    members: [...createMembers(), createNuria()],
    crossCenterAccounts: createCrossCenterAccounts(),
    activityCategories: createActivityCategories(),
    activities: createActivities(),
    sessions: [...createClasses(), ...createCourseSessions(courses)],
    courseCategories: createCourseCategories(),
    courses,
    resourceCategories: createResourceCategories(),
    resources: createResources(),
    resourceBookings: createResourceBookings(),
    packCategories: createPackCategories(),
    packs: createPacks(),
    packBookings: createPackBookings(),
    posts: createPosts(),
    conversations: createConversations(),
    notices: createNotices(),
    shopCategories: createShopCategories(),
    shopItems: createShopItems(),
    purchasables: createPurchasables(),
    purchases,
    voucherUses: createVoucherUses(purchases),
    discountCodes: createDiscountCodes(),
    orders: createOrders(),
    guestOffers: createGuestOffers(),
    guestSales: [] as GuestSale[],
    membershipProfiles: createMembershipProfiles(),
    heldMemberships: createHeldMemberships(),
    pendingPayments: createPendingPayments(),
    receipts: createReceipts(),
    penaltyKinds: createPenaltyKinds(),
    penalties: createPenalties(),
    exerciseCategories: createExerciseCategories(),
    exercises: createExercises(),
    exerciseResults: createExerciseResults(),
    bodyMeasures: createBodyMeasures(),
    bodyResults: createBodyResults(),
    benchmarkCategories: createBenchmarkCategories(),
    benchmarks: [...createBenchmarks(), ...createWodBenchmarks()],
    benchmarkResults: [...createBenchmarkResults(), ...createWodResults()],
    wods: createWods(),
    documents: createDocuments(),
    agreedDocuments: createAgreedDocuments(),
    mails: [] as Mail[],
    lastPayment: 7000,
    /** By the id of a payment page: the payment that was made there. */
    paidPages: new Map<string, number>(),
    /** Push tokens and whom they belong to. */
    devices: new Map<string, number>(),
    /** What tests asked for: see `control.ts`. */
    rules: [] as Rule[],
    sessionSeconds: 15 * 60,
    /** By account id: tokens up to this serial number have run out, or are refused altogether. */
    expiredTokens: new Map<number, number>(),
    refusedTokens: new Map<number, number>(),
  };
}

export type World = ReturnType<typeof createWorld>;

/** After midnight the whole programme moves on, so that tomorrow's class is still tomorrow. */
export function followToday(world: World): void {
  const days = Math.round((at(0).getTime() - world.today.getTime()) / 86_400_000);
  if (days !== 0) moveDates(world, days);
}

export function find<T extends { id: number }>(list: readonly T[], id: number | null): T | undefined {
  return list.find((entry) => entry.id === id);
}
