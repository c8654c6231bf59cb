import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AuthService } from '@app/core/api/auth.service';
import { SessionRecords } from '@app/core/session/session-records.service';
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
    for (const resources of [[], [], [room], [room]]) expect(await firstValueFrom(places.getResources())).toEqual(resources);
    expect(callApi).toHaveBeenCalledTimes(3);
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
