import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { RoutingService } from '../../navigation/routing.service';
import { LoggedSessionService } from '../../session/logged-session.service';
import { FooterMenuComponent } from './footer-menu.component';

it('follows the member, and goes home only from elsewhere', async () => {
  const myDetails = { username: 'carmen', avatar: '' };
  const session = { getMyDetails: () => ({ ...myDetails }), myDetailsSubject: new Subject<void>() };
  const router = { url: '/dashboard' };
  const goToDashboard = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: LoggedSessionService, useValue: session },
      { provide: Router, useValue: router },
      { provide: RoutingService, useValue: { goToDashboard } },
    ],
  });
  const fixture = TestBed.createComponent(FooterMenuComponent);
  await fixture.whenStable();
  const [home, profile, center]: HTMLElement[] = fixture.nativeElement.querySelectorAll('button');
  expect(profile.textContent).toContain('carmen');
  expect(center.querySelector('img')).toBeNull();

  home.click();
  expect(goToDashboard).not.toHaveBeenCalled();
  router.url = '/center';
  home.click();
  expect(goToDashboard).toHaveBeenCalledTimes(1);

  myDetails.username = 'nora';
  session.myDetailsSubject.next();
  await fixture.whenStable();
  expect(profile.textContent).toContain('nora');
});
