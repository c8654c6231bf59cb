import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CancelMembershipReason } from '@app/models/memberships/cancel-membership-reason';
import { MembershipProfile } from '@app/models/shop/membership-profile';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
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
  const held = (...ids: number[]) => ({ status: 200, data: { user_memberships: ids.map((id) => ({ membership_user_id: id })) } });

  it('opens no payment page unless the terms are agreed to', async () => {
    vi.spyOn(TestBed.inject(ModalService), 'openAcceptSignDocument').mockResolvedValue(undefined);
    const payOnline = vi.spyOn(TestBed.inject(PaymentsService), 'payOnline');
    expect(await TestBed.inject(BuyMembershipCase).execute(membership, profile, 8)).toEqual({ success: PROCESS_CANCELLED });
    expect(payOnline).not.toHaveBeenCalled();
  });

  it.each([
    ['closed with its message', SUCCESS, null, SUCCESS],
    ['closed early, and the membership is there', PROCESS_CANCELLED, held(1, 2), SUCCESS],
    ['closed early, and nothing is new', PROCESS_CANCELLED, held(1), PROCESS_CANCELLED],
    ['closed early, and nobody knows', PROCESS_CANCELLED, null, API_ERROR],
  ])('with its payment page %s', async (_, closing, heldAfter, success) => {
    let close!: () => void;
    const payOnline = vi
      .spyOn(TestBed.inject(PaymentsService), 'payOnline')
      .mockReturnValue(new Promise((resolve) => (close = () => resolve({ success: closing, data: {} }))));
    const bought = TestBed.inject(BuyMembershipCase).execute(membership, profile, null);
    answer('users/getUserMemberships.php', held(1));
    close();
    await settle();
    if (closing !== SUCCESS) answer('users/getUserMemberships.php', heldAfter, heldAfter ? 200 : 500);
    expect(await bought).toEqual({ success });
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
    expect(await result).toEqual({ success: API_ERROR, message: 'Too early' });
  });

  it.each([
    [{ status: '4' }, SUCCESS],
    [{ status: '1', valid_until_date: '2030-06-30' }, SUCCESS],
    [{ status: '1', valid_until_date: '' }, API_ERROR],
  ])('looks at the membership when the answer is lost: %o', async (membership, success) => {
    const result = cancel();
    answer('users/cancelUserMembershipByUser.php', null, 500);
    await settle();
    answer('users/getUserMembershipById.php', { status: 200, data: { user_membership: membership } });
    expect(await result).toEqual({ success });
  });
});
