import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AuthService } from '@app/core/api/auth.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import type { Reply } from '@app/models/common/reply';
import { CenterPlaces } from './center-places.service';
import { VenueAndResourceNamePipe } from './venue-and-resource-name.pipe';

describe('the places of a centre', () => {
  const callApi = vi.fn<() => unknown>();
  const answer = (...replies: (Reply | null)[]) => replies.forEach((reply) => callApi.mockReturnValueOnce(of(reply)));

  beforeEach(() => {
    callApi.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: { callApi, callAsMember: callApi } },
        { provide: SessionRecords, useValue: { getMyIds: () => ({ idApplication: 7 }) } },
        VenueAndResourceNamePipe,
      ],
    });
  });

  it('are asked for until the server gives them, then remembered', async () => {
    const places = TestBed.inject(CenterPlaces);
    answer(
      null,
      { status: 400, error: 2 },
      { data: { facilities: [{ id_facility: '5', name_facility: 'Sala 1', id_venue: '2' }] } },
    );
    const room = { id: 5, name: 'Sala 1', featuredImg: '', availableOnline: false, idVenue: 2 };
    for (const resources of [null, null, [room], [room]]) expect(await firstValueFrom(places.getResources())).toEqual(resources);
    expect(callApi).toHaveBeenCalledTimes(3);
  });

  it('are requested once by all who ask meanwhile, and not kept for the next session', async () => {
    const places = TestBed.inject(CenterPlaces);
    const requests = [new Subject<Reply>(), new Subject<Reply>()];
    requests.forEach((request) => callApi.mockReturnValueOnce(request));
    const ask = () => firstValueFrom(places.getVenues());
    const first = [ask(), ask()];
    sessionIdentity.renew();
    expect(await Promise.all(first)).toEqual([null, null]);
    const second = [ask(), ask()];
    requests[0].next({ data: { venues: [{ id_venue: '1', name_venue: 'Old' }] } });
    requests[1].next({ data: { venues: [{ id_venue: '2', name_venue: 'New' }] } });
    requests[1].complete();
    const venues = [{ id: 2, name: 'New' }];
    expect([...(await Promise.all(second)), await ask()]).toEqual([venues, venues, venues]);
    expect(callApi).toHaveBeenCalledTimes(2);
  });

  it('group the resources of a session by venue', async () => {
    const pipe = TestBed.inject(VenueAndResourceNamePipe);
    answer({ data: { venues: [{ id_venue: '2', name_venue: 'Norte' }] } });
    const resources = [
      { id: 1, name: 'Pista 1', idVenue: 2 },
      { id: 2, name: 'Piscina', idVenue: 1 },
      { id: 3, name: 'Pista 2', idVenue: 2 },
    ];
    expect(await pipe.transform(resources)).toEqual([
      { venueName: 'Unknown Venue', resourceNames: ['Piscina'] },
      { venueName: 'Norte', resourceNames: ['Pista 1', 'Pista 2'] },
    ]);
    expect(await pipe.transform([])).toEqual([]);
  });
});
