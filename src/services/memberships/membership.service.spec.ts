import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { AppData } from '@app/models/center/app-data';
import { MembershipRenewalWarning, MembershipWarningType } from '@app/models/memberships/membership-renewal-warning';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/overlays/modal-controller';
import { of } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { MembershipService } from './membership.service';
import { RenewMembershipModal } from './renew-membership.modal';

const { RENEW, EXPIRATION } = MembershipWarningType;
const warning = (id: number, type = RENEW, date = '2024-05-10 09:00:00', canBeCancelled = true) =>
  MembershipRenewalWarning.of({ id, timestampToAutoRenew: date, name: `Plan ${id}`, type, canBeCancelled });

describe('warnings of a renewal', () => {
  type Create = (options: { componentProps: { membershipWarnings: MembershipRenewalWarning[] } }) => Promise<unknown>;
  const create = vi.fn<Create>(async () => ({ present: vi.fn(), onDidDismiss: vi.fn() }));
  const dismiss = vi.fn(async () => true);

  beforeEach(() => {
    create.mockClear();
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: ModalController, useValue: { create } },
        { provide: IonModalToken, useValue: { dismiss } },
      ),
    });
    signIn();
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it.each([
    { today: '2024-05-10T23:00:00', shown: [2] },
    { today: '2024-05-11T00:00:00', shown: [1, 2] },
    // The answer for the other warnings got lost.
    { today: '2024-05-10T23:00:00', shown: [2], isLost: true },
  ])('left alone stay silent until their date has passed: $today', async ({ today, shown, isLost = false }) => {
    vi.useFakeTimers({ now: new Date(today), toFake: ['Date'] });
    const center = { sendAutoRenewEmail: true, sendExpirationEmail: isLost } as AppData;
    vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(center));
    const service = TestBed.inject(MembershipService);
    const ignored = [1, 5].map((id) => ({ id, expirationDateFromCache: '2024-05-10 09:00:00' }));
    service.setIgnoredMembershipsRenewal(ignored);
    const opened = service.openRenewMembershipModal();
    await settle();
    const renewals = [1, 2].map((id) => ({ id_membership: id, timestamp_to_autorenew: '2024-05-10 09:00:00' }));
    answer('users/3/memberships/autorenew', { status: 200, data: { memberships_to_autorenew: renewals } });
    if (isLost) answer('users/3/memberships/commitment/end', null, 500);
    await opened;
    if (isLost) expect(service.getIgnoredMembershipsRenewal()).toEqual(ignored);
    expect(create.mock.calls[0][0].componentProps.membershipWarnings.map(({ id }) => id)).toEqual(shown);
  });

  it.each([
    { warnings: [warning(1)], texts: ['membership_renewal', 'membership_renewal_text', 'cancel_renewal'] },
    { warnings: [warning(1, EXPIRATION)], texts: ['membership_commitment', 'membership_commitment_text', 'cancel_membership'] },
    { warnings: [warning(1), warning(2)], texts: ['memberships_renewal', 'memberships_renewal_text', 'view_my_memberships'] },
    {
      warnings: [warning(1), warning(2, EXPIRATION)],
      texts: ['memberships_commitments_and_renewal', 'memberships_commitment_and_renewal_text', 'view_my_memberships'],
    },
  ])('say what happens and lead on: $texts.0', async ({ warnings, texts }) => {
    const routing = TestBed.inject(RoutingService);
    const goToList = vi.spyOn(routing, 'goToMyMemberships').mockReturnValue();
    const goToCancel = vi.spyOn(routing, 'goToCancelUserMembership').mockReturnValue();
    const service = TestBed.inject(MembershipService);
    service.setIgnoredMembershipsRenewal(
      [warning(1), warning(9)].map(({ id }) => ({ id, expirationDateFromCache: '2023-01-01' })),
    );
    const fixture = TestBed.createComponent(RenewMembershipModal);
    fixture.componentRef.setInput('membershipWarnings', warnings);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    for (const text of texts) expect(page.textContent).toContain(text);

    const [leaveAlone, act] = page.querySelectorAll<HTMLElement>('ion-button');
    leaveAlone.click();
    expect(service.getIgnoredMembershipsRenewal()).toEqual([
      ...warnings.map(({ id, timestampToAutoRenew }) => ({ id, expirationDateFromCache: timestampToAutoRenew })),
      { id: 9, expirationDateFromCache: '2023-01-01' },
    ]);
    act.click();
    await settle();
    expect(goToList).toHaveBeenCalledTimes(warnings.length > 1 ? 1 : 0);
    expect(goToCancel.mock.calls).toEqual(warnings.length > 1 ? [] : [[1]]);
  });
});
