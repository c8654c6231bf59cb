/*
 * Turns the server's replies into guest ticket records, one method for the ticket on sale and one
 * for the tickets bought. Both store a missing date as null.
 */
import { Service } from '@angular/core';
import { readList, readNumber, readOptionalNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { BoughtGuestTicket, GuestTicketInfo } from './guest-ticket';

@Service()
export class GuestTicketsBuilder {
  /**
   * Blank dates must become null: `isYetToCome` parses any `availableSince` that isn't null. The
   * optional numbers keep 0 apart from null, as a duration of 0 means no limit.
   */
  buildGuestTicketInfo(data: Reply): GuestTicketInfo {
    return GuestTicketInfo.of({
      name: readText(data['name']),
      price: readNumber(data['price']),
      validSince: readText(data['valid_since']) || null,
      validUntil: readText(data['valid_until']) || null,
      validFor: readText(data['valid_for']) || null,
      durationHours: readOptionalNumber(data['duration']),
      maxUserPurchase: readOptionalNumber(data['max_user_purchase']),
      availableSince: readText(data['available_since']) || null,
      availableUntil: readText(data['available_until']) || null,
    });
  }

  /**
   * Bought tickets use other keys than the offer, such as 'valid_from' for 'valid_since' and
   * 'valid_during' for 'duration'.
   */
  buildGuestTickets(list: unknown): BoughtGuestTicket[] {
    return readList(list).map((ticket) =>
      BoughtGuestTicket.of({
        id: readNumber(ticket['id_ticket_guest']),
        name: readText(ticket['name']),
        qrCode: readText(ticket['code']),
        validSince: readText(ticket['valid_from']) || null,
        validUntil: readText(ticket['valid_until']) || null,
        durationHours: readOptionalNumber(ticket['valid_during']),
        extraInfo: readText(ticket['extra_information']),
      }),
    );
  }
}
