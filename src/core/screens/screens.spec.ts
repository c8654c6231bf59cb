import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@app/environments/environment';
import { provideCore, settle } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { afterEach, expect, it, vi } from 'vitest';
import { LanguageService } from '../language/language.service';
import { RoutingService } from '../navigation/routing.service';
import { LostConnectionPage } from './lost-connection/lost-connection.page';
import { ServerMaintenancePage } from './maintenance/server-maintenance.page';

afterEach(() => void vi.restoreAllMocks());

const resume = async () => {
  TestBed.inject(ScriptedDevice).resumed.next();
  await settle();
};

it('speaks without texts from the server, and leaves when the maintenance is over', async () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  vi.spyOn(navigator, 'language', 'get').mockReturnValue('fr-FR');
  const goToLogin = vi.spyOn(TestBed.inject(RoutingService), 'goToLogin').mockReturnValue();
  vi.spyOn(TestBed.inject(RoutingService), 'goToServerMaintenance').mockReturnValue();
  const fixture = TestBed.createComponent(ServerMaintenancePage);
  fixture.componentInstance.ionViewWillEnter();

  const http = TestBed.inject(HttpTestingController);
  const answer = async (status: number) => {
    http.expectOne(`${environment.apiUrl}get/isAlive.php`).flush({ status });
    await settle();
  };
  // The first page of all asks at once: it was loaded anew.
  await answer(503);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('mettre à jour');
  for (const [status, exits] of [
    [503, 0],
    [200, 1],
  ]) {
    await resume();
    await answer(status);
    expect(goToLogin).toHaveBeenCalledTimes(exits);
  }
  fixture.componentInstance.ionViewWillLeave();
  await resume();
  http.verify();
});

it('leaves when the network is back', async () => {
  TestBed.configureTestingModule({ providers: provideCore({ platform: 'android', isConnected: false }) });
  TestBed.inject(LanguageService).setTranslations({ connection_error: 'Sin conexión' });
  const goToLogin = vi.spyOn(TestBed.inject(RoutingService), 'goToLogin').mockReturnValue();
  const fixture = TestBed.createComponent(LostConnectionPage);
  fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toMatch(/Sin conexión.*Check the WiFi/);
  await resume();
  expect(goToLogin).not.toHaveBeenCalled();
  TestBed.inject(ScriptedDevice).isConnected = true;
  await resume();
  expect(goToLogin).toHaveBeenCalledTimes(1);
});
