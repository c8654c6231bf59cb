import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { withData } from '@app/models/common/reply-data';
import { UserTicket } from '@app/models/payment/user-ticket';
import { map, type Observable } from 'rxjs';

/** The tickets that the member holds. */
@Service()
export class TicketsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  /** Null without an answer. */
  getMyTickets(onlyActive = false): Observable<UserTicket[] | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getUserTicketsUrl(), (ids) => ({ ...asAuthor(ids), only_active: onlyActive }))
      .pipe(map(withData((data) => readList(data['user_tickets']).map(buildTicket))));
  }
}

/** The server writes "ticker". */
function buildTicket(ticket: Reply): UserTicket {
  return UserTicket.of({
    idTicket: readNumber(ticket['id_ticker']),
    idTicketUser: readNumber(ticket['id_ticker_user']),
    name: readText(ticket['name']),
    code: readText(ticket['code']),
    validUntil: readText(ticket['valid_until']) || null,
    link: readText(ticket['mobile_ticket_link']),
    remainingSlots: readNumber(ticket['remaining_slots']),
    totalSlots: readNumber(ticket['total_slots']),
  });
}
