import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@app/environments/environment';
import type { AppData } from '@app/models/center/app-data';
import { provideCore, settle, signIn } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { LanguageService } from '../language/language.service';
import { RoutingService } from '../navigation/routing.service';
import { ApplicationService } from '../session/application.service';
import { ErrorPage } from './error/error.page';
import { LostConnectionPage } from './lost-connection/lost-connection.page';
import { ServerMaintenancePage } from './maintenance/server-maintenance.page';

afterEach(() => void vi.restoreAllMocks());

const resume = async () => {
  TestBed.inject(ScriptedDevice).resumed.next();
  await settle();
};

it('shows the maintenance page without texts from the server, and leaves it when the server answers', async () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  vi.spyOn(navigator, 'language', 'get').mockReturnValue('fr-FR');
  const goToLogin = vi.spyOn(TestBed.inject(RoutingService), 'goToLogin').mockReturnValue();
  vi.spyOn(TestBed.inject(RoutingService), 'goToServerMaintenance').mockReturnValue();
  const fixture = TestBed.createComponent(ServerMaintenancePage);
  fixture.componentInstance.ionViewWillEnter();

  const http = TestBed.inject(HttpTestingController);
  const address = `${environment.apiUrl}get/isAlive.php`;
  const answer = async (status: number) => {
    http.expectOne(address).flush({ status });
    await settle();
    await fixture.whenStable();
  };
  // It asks at once when it is the first page: it was reloaded.
  await answer(503);
  expect(fixture.nativeElement.textContent).toContain('mettre à jour');
  await resume();
  await answer(503);
  expect(goToLogin).not.toHaveBeenCalled();
  fixture.nativeElement.querySelector('ion-button').click();
  await answer(200);
  expect(goToLogin).toHaveBeenCalledTimes(1);
  fixture.componentInstance.ionViewWillLeave();
  await resume();
  http.expectNone(address);
});

it.each([true, false])('leaves the lost-connection page once there is a connection (on opening: %s)', async (isConnected) => {
  TestBed.configureTestingModule({ providers: provideCore({ platform: 'android', isConnected }) });
  TestBed.inject(LanguageService).setTranslations({ connection_error: 'Sin conexión' });
  const goToLogin = vi.spyOn(TestBed.inject(RoutingService), 'goToLogin').mockReturnValue();
  const fixture = TestBed.createComponent(LostConnectionPage);
  fixture.componentInstance.ionViewWillEnter();
  await settle();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toMatch(/Sin conexión.*Check the WiFi/);
  expect(goToLogin).toHaveBeenCalledTimes(Number(isConnected));
  if (isConnected) return;
  await resume();
  expect(goToLogin).not.toHaveBeenCalled();
  TestBed.inject(ScriptedDevice).isConnected = true;
  await resume();
  expect(goToLogin).toHaveBeenCalledTimes(1);
});

it.each([
  ['the dashboard', true],
  ['the login page', false],
])('leads from the error page to %s', async (_, isSignedIn) => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const routingService = TestBed.inject(RoutingService);
  const goToDashboard = vi.spyOn(routingService, 'goToDashboard').mockReturnValue();
  const goToLogin = vi.spyOn(routingService, 'goToLogin').mockReturnValue();
  if (isSignedIn) signIn();
  const center = { idApplication: 7 } as AppData;
  vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(center));
  const fixture = TestBed.createComponent(ErrorPage);
  await fixture.whenStable();
  fixture.nativeElement.querySelector('ion-button').click();
  await settle();
  expect([goToDashboard.mock.calls.length, goToLogin.mock.calls.length]).toEqual([Number(isSignedIn), Number(!isSignedIn)]);
});
