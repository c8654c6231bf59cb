/*
 * Groups blocked resources under the name of their venue, which it looks up in the venues of
 * `CenterPlaces`. The result is a promise; as the pipe is pure, the same array keeps the same
 * promise between checks.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { BlockedResource } from '@app/models/sessions/blocked-resource';
import { CenterPlaces } from './center-places.service';

export interface VenueResources {
  venueName: string;
  resourceNames: string[];
}

/** The resources' names by venue. */
@Pipe({ name: 'venueAndResourceName' })
export class VenueAndResourceNamePipe implements PipeTransform {
  private readonly centerPlaces = inject(CenterPlaces);

  async transform(resources: readonly BlockedResource[]): Promise<VenueResources[]> {
    // Without resources the venues are not asked for.
    if (!resources.length) return [];
    const venues = await firstValueFrom(this.centerPlaces.getVenues());
    // `Number` makes 7 and "7" one venue, and the comparison sorts by value, since the default
    // sort would put 10 before 9.
    const idsOfVenues = [...new Set(resources.map(({ idVenue }) => Number(idVenue)))].sort((id, other) => id - other);
    return idsOfVenues.map((idVenue) => ({
      venueName: venues?.find(({ id }) => id === idVenue)?.name ?? 'Unknown Venue',
      resourceNames: resources.filter((resource) => Number(resource.idVenue) === idVenue).map(({ name }) => name),
    }));
  }
}
