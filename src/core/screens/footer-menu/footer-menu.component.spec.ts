import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { ApplicationService } from '@app/core/session/application.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { provideCore, signIn } from '@app/testing/core';
import { expect, it, vi } from 'vitest';
import { RoutingService } from '../../navigation/routing.service';
import { FooterMenuComponent } from './footer-menu.component';

@Component({ template: '' })
class EmptyPage {}

it('marks whose page is open, follows the member and the centre, and goes home only from elsewhere', async () => {
  TestBed.configureTestingModule({ providers: provideCore({}, provideRouter([{ path: '**', component: EmptyPage }])) });
  signIn({ username: 'carmen' });
  const goToDashboard = vi.spyOn(TestBed.inject(RoutingService), 'goToDashboard').mockReturnValue();
  const fixture = TestBed.createComponent(FooterMenuComponent);
  const [home, profile, center]: HTMLElement[] = fixture.nativeElement.querySelectorAll('button');
  const open = async (address: string) => {
    await TestBed.inject(Router).navigateByUrl(address);
    await fixture.whenStable();
    return [home, profile, center].map((button) => button!.getAttribute('aria-current'));
  };

  expect(await open('/dashboard')).toEqual(['page', null, null]);
  home!.click();
  expect(goToDashboard).not.toHaveBeenCalled();
  expect(await open('/user-profile/bookings')).toEqual([null, 'page', null]);
  home!.click();
  expect(goToDashboard).toHaveBeenCalledTimes(1);
  expect(await open('/center?section=2')).toEqual([null, null, 'page']);
  expect(await open('/bookings/select-resource')).toEqual([null, null, null]);

  expect([profile!.textContent, center!.querySelector('img')]).toEqual([expect.stringContaining('carmen'), null]);
  signIn({ username: 'nora' });
  ApplicationService.setAppData(
    new AppDataBuilder().buildFromApi({ id_application: 7, name_application: 'Ancla', logo: '/ancla.png' }),
  );
  await fixture.whenStable();
  expect(profile!.textContent).toContain('nora');
  expect([center!.textContent, center!.querySelector('img')]).toEqual([expect.stringContaining('Ancla'), expect.anything()]);
});
