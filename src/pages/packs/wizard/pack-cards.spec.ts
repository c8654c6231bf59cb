import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { PackPriceMode } from '@app/models/packs/pack';
import type { PackChoice } from '@app/models/packs/pack-availability';
import type { PackBookingSelection, PackPosItemChoice } from '@app/models/packs/pack-booking-data';
import { provideCore, signIn } from '@app/testing/core';
import { beforeEach, expect, it } from 'vitest';
import { PackBookingSelectionCardComponent } from './pack-booking-selection-card.component';
import { PosItemToggleComponent } from './pos-item-toggle.component';

const change = async (fixture: ComponentFixture<unknown>, selector: string, type: string, value: unknown) => {
  const field = (fixture.nativeElement as HTMLElement).querySelector(selector)!;
  Object.assign(field, { value });
  field.dispatchEvent(new CustomEvent(type, { detail: { value } }));
  await fixture.whenStable();
};

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  TestBed.inject(ApplicationService).setApplicationData(new AppDataBuilder().buildFromApi({ id_application: 7 }));
});

async function showCard(packBooking: PackChoice) {
  const fixture = TestBed.createComponent(PackBookingSelectionCardComponent);
  const emitted: (PackBookingSelection | null)[] = [];
  fixture.componentInstance.selectedBookingData.subscribe((selection) => emitted.push(selection));
  fixture.componentRef.setInput('packBooking', packBooking);
  await fixture.whenStable();
  return { fixture, last: () => emitted.at(-1) };
}

it('checks the participants against the places of the chosen session', async () => {
  const slot = (id: number, startTime: string, availableUsers: number) => ({ id, startTime, endTime: '21:00', availableUsers });
  const { fixture, last } = await showCard({
    id: 7,
    name: 'Yoga',
    activityData: [slot(70, '18:00', 4), slot(71, '20:00', 2)],
  });
  expect(last()).toMatchObject({ id: 70, idCategory: 7, participants: 4 });
  await change(fixture, 'ion-select', 'ionChange', 71);
  expect(last()).toBeNull();
  await change(fixture, 'ion-input', 'ionInput', '2');
  expect(last()).toMatchObject({ id: 71, participants: 2 });
  await change(fixture, 'ion-input', 'ionInput', '1.5');
  expect(last()).toBeNull();
});

it('starts another resource at its own first free hour', async () => {
  const court = (id: number, duration: number, ...availableHours: string[]) => ({
    id,
    name: `Court ${id}`,
    duration,
    availableHours,
  });
  const { fixture, last } = await showCard({
    idCategory: 1,
    categoryName: 'Padel',
    availableUsers: 4,
    bookingData: [court(5, 60, '10:00', '11:00'), court(6, 90, '12:00')],
  });
  expect(last()).toMatchObject({ id: 5, startTime: '10:00', endTime: '11:00', resourceCategoryName: 'Padel' });
  await change(fixture, 'ion-select', 'ionChange', 6);
  expect(last()).toMatchObject({ id: 6, startTime: '12:00', endTime: '13:30' });
});

it('adds a product for as many as the member says', async () => {
  const fixture = TestBed.createComponent(PosItemToggleComponent);
  const emitted: (PackPosItemChoice | null)[] = [];
  fixture.componentInstance.posItemData.subscribe((choice) => emitted.push(choice));
  const posItem = { id: 9, name: 'Snack', price: 5, priceMode: PackPriceMode.PER_USER, image: '', quantity: null };
  fixture.componentRef.setInput('posItem', posItem);
  await fixture.whenStable();
  const toggle = (checked: boolean) => {
    const event = new CustomEvent('ionChange', { detail: { checked } });
    (fixture.nativeElement as HTMLElement).querySelector('ion-toggle')!.dispatchEvent(event);
    return fixture.whenStable();
  };
  await toggle(true);
  await change(fixture, 'ion-input', 'ionInput', '3');
  await change(fixture, 'ion-input', 'ionInput', '');
  await toggle(false);
  expect(emitted).toEqual([
    null,
    { id: 9, participants: 1, price: 5 },
    { id: 9, participants: 3, price: 15 },
    { id: 9, participants: 0, price: 0 },
    null,
  ]);
});
