import { TestBed } from '@angular/core/testing';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { PacksService } from './packs.service';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it('asks for the packs again only for a category that the kept ones lack', async () => {
  const pack = (id: number, category: number) => ({
    id,
    id_category: category,
    facilities_categories: [],
    activities: [],
    pos_items: [],
  });
  const ask = async (idCategory: number, reply?: object) => {
    const packs = firstValueFrom(TestBed.inject(PacksService).getPacksByCategory(idCategory));
    await settle();
    if (reply) answer('packs/packs', reply);
    return (await packs)?.map(({ id }) => id);
  };
  expect(await ask(1, { status: 200, data: { packs: [pack(10, 1), pack(20, 2)] } })).toEqual([10]);
  expect(await ask(2)).toEqual([20]);
  expect(await ask(3, { status: 200, data: { packs: [pack(30, 3)] } })).toEqual([30]);
  expect(await ask(3)).toEqual([30]);
});

it('offers no sessions on a day on which one activity has none', async () => {
  const activity = (id: number, ...sessions: number[]) => ({
    id_activity: id,
    activities_calendar: sessions.map((session) => ({ id_activity_calendar: session, available_users: 5 })),
  });
  const ask = async (...activities: object[]) => {
    const items = firstValueFrom(TestBed.inject(PacksService).getActivitiesAvailability(52, 4, '2027-01-09'));
    const params = answer('packs/pack/52/activities/availability', { status: 200, data: { activities } });
    expect(params).toMatchObject({ num_guests: '4', date: '2027-01-09' });
    return (await items)?.map(({ id }) => id);
  };
  expect(await ask(activity(1, 10), activity(2, 20))).toEqual([1, 2]);
  expect(await ask(activity(1, 10), activity(2))).toEqual([]);
});
