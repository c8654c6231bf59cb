import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CancelMembershipReason } from '@app/models/memberships/cancel-membership-reason';
import { UserMembership, UserMembershipStatus } from '@app/models/memberships/user-membership';
import { UserMembershipSummary } from '@app/models/memberships/user-membership-summary';
import { MembershipProfile } from '@app/models/shop/membership-profile';
import { MembershipService } from '@app/services/memberships/membership.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { answer, provideCore, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BuyMembershipCase } from './buy-membership.case';
import { CancelMembershipCase } from './cancel-membership.case';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

describe('buying a membership', () => {
  const membership = { id: 5, name: 'Full', description: '', idDocument: 8, membershipProfiles: [] };
  const profile = MembershipProfile.of({ id: 9, price: 30 });
  const held = (idUserMembership: number, idMembership: number) => UserMembershipSummary.of({ idUserMembership, idMembership });
  let memberships: UserMembershipSummary[];
  const payOnline = vi.fn();
  const sign = vi.fn();

  beforeEach(() => {
    memberships = [held(1, 5)];
    vi.spyOn(TestBed.inject(MembershipService), 'getMyMembershipsDTO').mockImplementation(() => of(memberships));
    vi.spyOn(TestBed.inject(ModalService), 'openAcceptSignDocument').mockImplementation(sign.mockReset().mockResolvedValue(true));
    vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(payOnline.mockReset());
  });

  const buy = async (letsGoOn = true) =>
    (await TestBed.inject(BuyMembershipCase).execute(membership, profile, membership.idDocument, async () => letsGoOn)).success;

  it.each([
    ['the terms are not agreed to', undefined, true],
    ['an earlier payment came meanwhile', true, false],
  ])('opens no payment page when %s', async (_, agrees, letsGoOn) => {
    sign.mockResolvedValue(agrees);
    expect(await buy(letsGoOn)).toBe(PROCESS_CANCELLED);
    expect(payOnline).not.toHaveBeenCalled();
  });

  it.each([
    ['this one is new', held(2, 5), SUCCESS],
    ['another one is new', held(2, 6), PROCESS_CANCELLED],
    ['nothing is new', held(1, 5), PROCESS_CANCELLED],
  ])('with its payment page closed without a word, and %s', async (_, found, success) => {
    payOnline.mockImplementation(async () => void (memberships = [held(1, 5), found]));
    expect(await buy()).toBe(success);
    expect(payOnline.mock.calls[0][0]).toMatch(
      /preparePayments\.php\?&id_application=7&id_user=3&mobile=true&platform=members-app&item=memberships&id_membership=5&id_profile=9$/,
    );
  });
});

describe('cancelling a membership', () => {
  const lastDay = new Date(2030, 5, 30);
  const cancel = () => TestBed.inject(CancelMembershipCase).execute(4, lastDay, CancelMembershipReason.USER_INJURY, '');

  it.each([
    ['beside the data', { status: 400, error: 3 }],
    ['in the data', { status: 400, data: { error: 3 } }],
  ])('tells why it was refused, with the code %s', async (_, reply) => {
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', { 'cancel_membership_error.3': 'Too early' });
    translateService.use('en');
    const result = cancel();
    expect(answer('users/cancelUserMembershipByUser.php', reply)).toMatchObject({
      cancellation_date: '30-06-2030',
      id_user_membership: '4',
      cancel_reason: '9',
    });
    expect(await result).toMatchObject({ success: API_ERROR, message: 'Too early' });
  });

  const { ACTIVE, CANCELLED } = UserMembershipStatus;
  it.each([
    ['it is cancelled now', { status: ACTIVE }, { status: CANCELLED }, SUCCESS],
    ['it ends on that day now', { validUntil: '' }, { validUntil: '2030-06-30' }, SUCCESS],
    ['it was to renew on that day', { validUntil: '2030-06-30' }, { validUntil: '2030-06-30' }, API_ERROR],
    ['it goes on', {}, {}, API_ERROR],
  ])('tells by the membership what a lost answer would have said: %s', (_, before, now, success) => {
    const [one, other] = [before, now].map((fields) => UserMembership.of({ status: ACTIVE, ...fields }));
    const result = TestBed.inject(CancelMembershipCase).found(other!, one!, lastDay);
    expect(result).toEqual(success === SUCCESS ? { success } : { success, message: 'cancel_membership_unclear' });
  });

  it('takes "already cancelled" for done only after a lost answer', async () => {
    const refusal = { status: 400, data: { error: 2 } };
    for (const [reply, success] of [
      [refusal, API_ERROR],
      [null, API_ERROR],
      [refusal, SUCCESS],
    ] as const) {
      const result = cancel();
      answer('users/cancelUserMembershipByUser.php', reply, reply ? 200 : 500);
      expect(await result).toMatchObject({ success });
    }
  });
});
