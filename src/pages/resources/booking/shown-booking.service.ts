import { inject, Service } from '@angular/core';
import { quietly } from '@app/core/loading/changes';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { momentIn } from '@app/core/time/count-down-to';
import { DatesService } from '@app/core/time/dates.service';
import type { NewResourceBookingParams } from '@app/models/resources/new-resource-booking-params';
import type { ResourceBooking } from '@app/models/resources/resource-booking';
import type { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import { AccessControlService } from '@app/services/access-control/access-control.service';
import { ResourcesService } from '@app/services/resources/resources.service';
import { VenuesService } from '@app/services/venues/venues.service';
import { firstValueFrom, type Observable, switchMap } from 'rxjs';
import type { BookedResource, ShownBooking } from './shown-booking';

/** Asks together for all that the page of a booking shows. Null stands for no answer and for a refusal. */
@Service()
export class ShownBookingService {
  private readonly accessControlService = inject(AccessControlService);
  private readonly datesService = inject(DatesService);
  private readonly resourcesService = inject(ResourcesService);
  private readonly sessionService = inject(LoggedSessionService);
  private readonly venuesService = inject(VenuesService);

  /** Changed on the page of players, which a refresh has left alone: the page of the slot asks for its own record anew. */
  private changed: ResourceBookingOption | null = null;

  keepChanges(booking: ResourceBookingOption): void {
    this.changed = booking;
  }

  getOption(slot: NewResourceBookingParams): Observable<ShownBooking<ResourceBookingOption> | null> {
    const surroundings = this.getSurroundings(slot.idCategory, slot, true);
    const member = this.sessionService.getMyDetails();
    // The browser's history may hold the slot that another member chose.
    return this.resourcesService.getBookingConditions({ ...slot, idUser: member.idUser }, member).pipe(
      switchMap(async (booking) => {
        const rest = booking && (await surroundings);
        if (rest?.guestPrice === null) return null;
        if (rest) this.restoreChanges(booking);
        return rest && { booking, ...rest };
      }),
    );
  }

  private restoreChanges(booking: ResourceBookingOption): void {
    const { changed } = this;
    this.changed = null;
    const nameOf = ({ idResource, startTimestamp, endTimestamp, usersOnBooking }: ResourceBookingOption) =>
      [idResource, startTimestamp, endTimestamp, usersOnBooking[0]?.idUser].join();
    if (!changed || nameOf(changed) !== nameOf(booking)) return;
    booking.discount = changed.discount;
    booking.setPlayers(changed.usersOnBooking, changed.nGuests);
  }

  getBooked(idBooking: number): Observable<BookedResource | null> {
    return this.resourcesService.getBooking(idBooking).pipe(
      switchMap(async (booking) => {
        if (!booking) return null;
        const payBy = momentIn(booking.viewCountdown?.secondsToDead ?? 0);
        const [surroundings, now, canUseReaders] = await Promise.all([
          this.getSurroundings(booking.idCategory, booking, booking.canEditUsers, true),
          this.datesService.getCenterCurrentDateTime(),
          booking.canIUseReaders() && this.accessControlService.canIUseReaders(booking.readers),
        ]);
        return surroundings && { booking, payBy, now, canUseReaders, ...surroundings };
      }),
    );
  }

  /** What a guest costs is only asked where guests can be added. A booking that stands is shown without it too. */
  private async getSurroundings(
    idCategory: number,
    slot: Pick<ResourceBooking, 'idResource' | 'startTimestamp' | 'endTimestamp'> & { resourceName?: string },
    canAddGuests: boolean,
    isBooked = false,
  ): Promise<Omit<ShownBooking<never>, 'booking'> | null> {
    const { idResource, resourceName = '' } = slot;
    const askGuestPrice = this.resourcesService.getGuestConditions(idCategory, slot);
    const [category, guestPrice, image, hasVenues, venue] = await Promise.all([
      this.resourcesService.getResourceCategory(idCategory),
      canAddGuests ? firstValueFrom(isBooked ? quietly(askGuestPrice) : askGuestPrice) : 0,
      this.resourcesService.getResourceImg(idResource),
      this.venuesService.centerHasMultipleVenues(),
      this.venuesService.getVenueByResource(idResource),
    ]);
    if (!category) return null;
    return { category, guestPrice, image, place: hasVenues && venue ? `(${venue.name}) ${resourceName}` : resourceName };
  }
}
