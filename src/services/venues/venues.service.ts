import { inject, Service } from '@angular/core';
import type { Venue } from '@app/models/sessions/calendar/venue';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { firstValueFrom, type Observable } from 'rxjs';
import { ResourcesService } from '../resources/resources.service';

/** The places of a centre that has several. */
@Service()
export class VenuesService {
  private readonly centerPlaces = inject(CenterPlaces);
  private readonly resourcesService = inject(ResourcesService);

  getCenterVenues(): Observable<Venue[] | null> {
    return this.centerPlaces.getVenues();
  }

  async centerHasMultipleVenues(): Promise<boolean> {
    return ((await firstValueFrom(this.getCenterVenues())) ?? []).length > 1;
  }

  async getVenueByResource(idResource: number): Promise<Venue | null> {
    const resources = await firstValueFrom(this.resourcesService.getResources());
    const resource = resources?.find(({ id }) => id === idResource);
    if (!resource) return null;
    return (await firstValueFrom(this.getCenterVenues()))?.find(({ id }) => id === resource.idVenue) ?? null;
  }
}
