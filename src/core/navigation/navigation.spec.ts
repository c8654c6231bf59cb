import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import { NavController } from '@ionic/angular/nav-controller';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ApplicationService } from '../session/application.service';
import { of } from 'rxjs';
import type { AppData } from '@app/models/center/app-data';
import { optionalPageState } from './page-state';
import { EntryPointOrLoggedInGuard, LoggedInGuard } from './guards';
import { RoutingService } from './routing.service';

@Component({ selector: 'page-with-state', template: '' })
class Page {
  static params: unknown[] = [];

  constructor() {
    const routing = inject(RoutingService);
    void routing.checkParams<{ idSession: number }>(['idSession']).then((state) => Page.params.push(state));
    void routing.checkParams<{ title: string }>(['title'], true).then((state) => Page.params.push(state));
  }
}

@Component({ selector: 'empty-page', template: '' })
class EmptyPage {}

@Component({
  selector: 'login-page',
  template: `
    {{ state()?.reason }}
  `,
})
class LoginPage {
  protected readonly state = optionalPageState('reason');
}

describe('navigation', () => {
  let harness: RouterTestingHarness;
  let routing: RoutingService;
  let router: Router;

  beforeEach(async () => {
    Page.params = [];
    const routes = provideRouter([
      { path: 'bookings/booking-view/session', component: Page },
      { path: 'dashboard', canActivate: [() => inject(LoggedInGuard).check()], component: EmptyPage },
      { path: 'login', component: LoginPage },
      { path: '**', canActivate: [() => inject(EntryPointOrLoggedInGuard).canActivate()], component: EmptyPage },
    ]);
    TestBed.configureTestingModule({ providers: [...provideCore(), routes] });
    routing = TestBed.inject(RoutingService);
    router = TestBed.inject(Router);
    harness = await RouterTestingHarness.create();
  });

  afterEach(() => vi.restoreAllMocks());

  it('passes the state to the page', async () => {
    routing.goToSession(5);
    await settle();
    expect(Page.params).toEqual(expect.arrayContaining([{ idSession: 5 }, false]));
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  });

  it('goes back from a page that was opened without the state that it needs', async () => {
    const pop = vi.spyOn(TestBed.inject(NavController), 'pop').mockResolvedValue(false);
    const goToDashboard = vi.spyOn(routing, 'goToDashboard').mockReturnValue();
    await router.navigateByUrl('/bookings/booking-view/session');
    await settle();
    expect(Page.params).toEqual([false]);
    expect(toaster.showErrorMessage).toHaveBeenCalledTimes(1);
    expect(pop).toHaveBeenCalledTimes(1);
    expect(goToDashboard).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['/7/guest-tickets/5', true],
    ['/7/activity-calendar/5/users/3/booking-qrs?signature=x', true],
    ['/dashboard?from=guest-tickets', false],
    ['/login?x=booking-qrs#guest-tickets', false],
  ])('ignores query parameters when it detects a public page: %s', (address, isPublic) => {
    history.replaceState(null, '', address);
    expect(routing.routeIsAnEntryPoint()).toBe(isPublic);
    history.replaceState(null, '', '/');
  });

  it('opens the dashboard only with a session', async () => {
    await router.navigateByUrl('/dashboard');
    await settle();
    expect(router.url).toBe('/login');
    expect(await router.navigateByUrl('/nowhere')).toBe(false);

    signIn();
    const center = { idApplication: 7 } as AppData;
    vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(center));
    await router.navigateByUrl('/dashboard');
    expect(router.url).toBe('/dashboard');

    const reloads = vi.fn();
    routing.reloadDashboardDataSubject.subscribe(reloads);
    routing.goToDashboard();
    expect(reloads).toHaveBeenCalledTimes(1);
  });

  it('tells the login page the reason, also when it is already open', async () => {
    const shown = async () => {
      await harness.fixture.whenStable();
      return harness.routeNativeElement!.textContent.trim();
    };
    routing.goToLogin();
    await settle();
    expect(await shown()).toBe('');
    routing.goToLogin('refused');
    routing.goToLogin();
    await settle();
    expect(await shown()).toBe('refused');
  });
});
