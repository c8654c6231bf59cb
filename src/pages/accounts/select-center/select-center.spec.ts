import { TestBed } from '@angular/core/testing';
import type { SocialCenter } from '@app/core/api/tesklink.service';
import { LoginAccount } from '@app/models/accounts/login-account';
import { provideCore } from '@app/testing/core';
import { describe, expect, it } from 'vitest';
import { GeolocationService } from './geolocation.service';
import { SocialLinkedAccountsListComponent } from './social-linked-accounts-list.component';

const NOWHERE = { street: '', town: '', postalCode: '', country: '' };

describe('the distance of a centre', () => {
  const at = (name: string, latitude: number, longitude: number) =>
    ({ name, coordinates: { latitude, longitude } }) as SocialCenter;
  const centers = [at('Barcelona', 41.3874, 2.1686), at('Toledo', 39.8628, -4.0273), at('Valencia', 39.4699, -0.3763)];

  it.each([
    { locationPermission: 'granted', names: ['Toledo', 'Valencia', 'Barcelona'] },
    { locationPermission: 'denied', names: undefined },
  ] as const)('sorts from Madrid, where the position is $locationPermission', async ({ locationPermission, names }) => {
    TestBed.configureTestingModule({ providers: provideCore({ locationPermission }) });
    const sorted = await TestBed.inject(GeolocationService).sortSocialCentersByProximity(centers);
    expect(sorted?.map(({ name }) => name)).toEqual(names);
  });

  it('is measured along the surface of the earth', () => {
    TestBed.configureTestingModule({ providers: provideCore() });
    const [barcelona, , valencia] = centers.map(({ coordinates }) => coordinates);
    expect(TestBed.inject(GeolocationService).calculateDistance(barcelona, valencia)).toBeCloseTo(303, 0);
  });
});

it('lists centres, or each account with a way to remove it', async () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const group = (idCenter: number, centerName: string, ...blocked: boolean[]) => ({
    idCenter,
    centerName,
    centerAddress: NOWHERE,
    linkedAccounts: blocked.map((isBlockedFromApp, index) =>
      LoginAccount.of({ idUser: idCenter * 10 + index, username: `user${index}`, isBlockedFromApp }),
    ),
  });
  const fixture = TestBed.createComponent(SocialLinkedAccountsListComponent);
  const list: HTMLElement = fixture.nativeElement;
  const rows = () =>
    [...list.querySelectorAll('button')].map((row) => [row.textContent.trim(), row.querySelector(':scope > i')?.className]);
  fixture.componentRef.setInput('currentAccounts', [group(1, 'Talvo', true), group(2, 'Ancla', false, true)]);
  fixture.componentRef.setInput('groupByCenters', true);
  fixture.componentRef.setInput('showAccessBlockedWarning', true);
  await fixture.whenStable();
  expect(rows()).toEqual([
    ['Ancla', 'fal fa-chevron-right'],
    [expect.stringContaining('access_blocked'), undefined],
  ]);
  fixture.componentRef.setInput('groupByCenters', false);
  fixture.componentRef.setInput('showAccessBlockedWarning', false);
  fixture.componentRef.setInput('showTrashIcon', true);
  await fixture.whenStable();
  expect(rows()).toEqual([
    ['Anclauser0', 'fal fa-trash-alt'],
    ['Anclauser1', 'fal fa-trash-alt'],
    ['Talvouser0', 'fal fa-trash-alt'],
  ]);
});
