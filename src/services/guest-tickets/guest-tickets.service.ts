import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { replyData } from '@app/models/common/reply-data';
import type { BoughtGuestTicket, GuestTicketInfo } from '@app/models/guest-tickets/guest-ticket';
import { GuestTicketsBuilder } from '@app/models/guest-tickets/guest-tickets.builder';
import { map, type Observable } from 'rxjs';

/** Tickets for people without an account. Nothing here may read a member: the device can belong to one. */
@Service()
export class GuestTicketsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly guestTicketsBuilder = inject(GuestTicketsBuilder);

  /** Undefined when there is no such ticket, null without an answer. */
  getTicketInfo(idTicket: number, idApplication: number): Observable<GuestTicketInfo | null | undefined> {
    const params = { id_application: idApplication };
    return this.authService.callApi(this.apiRoutes.getGuestTicketUrl(idTicket), ApiMethod.GET, params).pipe(
      map((reply) => {
        if (!reply) return null;
        const data = replyData(reply);
        return data?.['name'] ? this.guestTicketsBuilder.buildGuestTicketInfo(data) : undefined;
      }),
    );
  }

  /** None when the signature is not theirs or nothing was paid, null without an answer. */
  getBoughtGuestTickets(idGuest: number, idApplication: number, signature: string): Observable<BoughtGuestTicket[] | null> {
    const params = { id_application: idApplication, signature };
    return this.authService
      .callApi(this.apiRoutes.getBoughtGuestTicketsUrl(idGuest), ApiMethod.GET, params)
      .pipe(map((reply) => reply && this.guestTicketsBuilder.buildGuestTickets(replyData(reply)?.['tickets_guest'])));
  }
}
