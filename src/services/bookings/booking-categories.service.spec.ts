import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppModule } from '@app/models/center/app-data';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { answer, provideCore, settle, signIn, until } from '@app/testing/core';
import { expect, it } from 'vitest';

it.each([
  ['no answer came', null, 500, '/bookings/activity-or-resource-category'],
  ['there are none', { status: 200, data: { categories: [] } }, 200, '/bookings/activity-categories'],
])('leaves the courts out of a new booking only when there are none: %s', async (_, reply, status, url) => {
  TestBed.configureTestingModule({ providers: [...provideCore(), provideRouter([{ path: '**', children: [] }])] });
  signIn();
  const center = new AppDataBuilder().buildFromApi({ id_application: 7, modules: [{ id_module: AppModule.ACTIVITIES }] });
  ApplicationService.setAppData(center);
  TestBed.inject(ApplicationService).setApplicationData(center);
  void TestBed.inject(RoutingService).goToSelectActivityOrResourceCategorySchedule();
  await until(() => answer('packs/categories', { status: 200, data: { categories: [] } }));
  await until(() => answer('categories/getCategories.php', reply, status));
  await settle();
  await until(() => expect(TestBed.inject(Router).url).toBe(url));
});
