import type { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import { UserMembershipStatus } from '@app/models/memberships/user-membership';
import type { UserMembershipSummary } from '@app/models/memberships/user-membership-summary';
import type { CustomCardDto, CustomCardTextRow } from '@app/shared/components/cards/custom-card-dto';

const BADGE_COLORS: Partial<Record<UserMembershipStatus, string>> = {
  [UserMembershipStatus.ACTIVE]: '#05c657',
  [UserMembershipStatus.PAUSED]: '#f8af20',
  [UserMembershipStatus.TO_BE_ACTIVE]: '#a6b3bd',
  [UserMembershipStatus.SEPA_PENDING]: '#21405a',
};

/** What the texts of a card are written with. */
export interface CardWriter {
  datesService: DatesService;
  translate: (key: string) => string;
  /** An amount, or that it is free. */
  price: (amount: number) => string;
}

export function membershipCard(membership: UserMembershipSummary, { datesService, translate, price }: CardWriter): CustomCardDto {
  const { name, paymentFrequency, status } = membership;
  const day = (date: string) => datesService.getDateMonthYearOrDayName(parseDate(date), true);
  const rows: CustomCardTextRow[] = dateRows(membership)
    .filter(([, date]) => date !== null)
    .map(([key, date]) => ({ title: translate(key), text: date ? day(date) : translate('unlimited') }));
  // The payment always stands in the second column, unless it is alone.
  if (rows.length > 0 && rows.length % 2 === 0) rows.push({ text: '' });
  rows.push({
    title: translate('payment'),
    text: price(membership.price),
    label: membership.price ? translate(`payment_frequency.${paymentFrequency}`) : '',
    bold: true,
    doNotShrink: true,
  });
  return {
    title: name,
    badgeText: translate(`amembership_status.${status}`),
    badgeColor: BADGE_COLORS[status] ?? '',
    textRows: rows,
  };
}

/** The empty text stands for no end, null for a row that is left out. */
function dateRows(membership: UserMembershipSummary): [key: string, date: string | null][] {
  const { nextPaymentDate, pausedDate, reactivateDate, status, validSince, validUntil } = membership;
  if (status === UserMembershipStatus.PAUSED) {
    return [
      ['paused_since', pausedDate || null],
      ['paused_until', reactivateDate || null],
    ];
  }
  return [
    ['valid_since', validSince],
    ['validUntil', validUntil],
    ['next_payment', nextPaymentDate || null],
  ];
}
