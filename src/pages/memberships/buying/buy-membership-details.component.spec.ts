import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { MembershipProfile } from '@app/models/shop/membership-profile';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { BuyMembershipCase } from '@app/use-cases/memberships/buy-membership.case';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BuyMembershipDetailsComponent } from './buy-membership-details.component';

const execute = vi.fn();

async function show(profile: Partial<MembershipProfile>, userAge = 30) {
  const fixture = TestBed.createComponent(BuyMembershipDetailsComponent);
  const membership = { id: 5, name: '<b>Full</b>', description: '', idDocument: null, membershipProfiles: [] };
  const inputs = { membership, selectedProfile: MembershipProfile.of(profile), userAge };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  return { fixture, page, buyButton: page.querySelector<HTMLElement>('.action-bar ion-button') };
}

beforeEach(() => {
  execute.mockReset();
  TestBed.configureTestingModule({
    providers: provideCore({}, { provide: BuyMembershipCase, useValue: { anyMembership: { kind: 'membership' }, execute } }),
  });
  vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(null));
  signIn();
});

it.each([
  [{ minAge: 18, maxAge: 65 }, 18, 'age_requirements_cases.1', ''],
  [{ minAge: 18, maxAge: 65 }, 65, 'age_requirements_cases.1', ''],
  [{ minAge: 18 }, 17, 'age_requirements_cases.2', 'error.age_requirement.2'],
  [{ maxAge: 65 }, 66, 'age_requirements_cases.3', 'error.age_requirement.2'],
  [{ maxAge: 65 }, 0, 'age_requirements_cases.3', 'error.age_requirement.1'],
  [{}, 0, '', ''],
])('%o is sold at the age of %i only when it fits', async (profile, age, limits, refusal) => {
  const { buyButton, page } = await show(profile, age);
  expect(page.textContent).toContain(limits);
  expect(page.textContent.includes('age_requirements')).toBe(limits !== '');
  expect(page.textContent).toContain(refusal);
  expect(buyButton === null).toBe(refusal !== '');
});

it.each([
  [{ commitmentMonths: null }, 'no'],
  [{ commitmentMonths: '1M' }, '1 months.0'],
  [{ commitmentMonths: 'END_OF_MEMBERSHIP', validUntil: '2027-03-31' }, '31 mar 2027'],
  [{ commitmentMonths: 'END_OF_MEMBERSHIP', validFor: '3M' }, '3 months.1'],
])('%o commits for %s', async (profile, commitment) => {
  const { page } = await show(profile);
  expect(page.querySelector('membership-info-row div:nth-child(2) dd')?.textContent).toBe(commitment);
});

describe('a purchase', () => {
  const buy = async (isPublicPage: boolean) => {
    const routing = TestBed.inject(RoutingService);
    vi.spyOn(routing, 'routeIsAnEntryPoint').mockReturnValue(isPublicPage);
    const leave = vi.spyOn(routing, 'goToMyMemberships').mockReturnValue();
    const ask = vi.spyOn(TestBed.inject(DialogService), 'openConfirmationDialog').mockResolvedValue(true);
    execute.mockResolvedValue({ success: ResponseStatus.SUCCESS });
    const { buyButton, fixture } = await show({});
    const bought = vi.fn();
    fixture.componentInstance.membershipBought.subscribe(bought);
    buyButton!.click();
    buyButton!.click();
    await settle();
    expect(ask).toHaveBeenCalledTimes(1);
    expect(ask.mock.calls[0][0]).toContain('name: &lt;b&gt;Full');
    expect(execute).toHaveBeenCalledTimes(1);
    expect(bought).toHaveBeenCalledTimes(1);
    return leave;
  };

  it('takes the member to their memberships for good, and reloads what is on sale', async () => {
    expect(await buy(false)).toHaveBeenCalledWith(true);
    answer('shop/getPurchasableItems.php', null, 500);
  });

  it('leaves a registrant on the public page', async () => {
    expect(await buy(true)).not.toHaveBeenCalled();
  });
});
