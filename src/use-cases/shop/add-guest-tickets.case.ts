import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { glance } from '@app/core/loading/changes';
import { LONGEST_PAYMENT } from '@app/core/loading/unfinished.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber, readText } from '@app/models/common/read';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';
import type { BoughtGuestTicket } from '@app/models/guest-tickets/guest-ticket';
import { GuestTicketsService } from '@app/services/guest-tickets/guest-tickets.service';
import type { Observable } from 'rxjs';

export interface AddGuestTicketsParams {
  idTicket: number;
  idApplication: number;
  quantity: number;
  firstName: string;
  lastName: string;
  email: string;
  phone: string;
}

export interface GuestTicketData {
  idGuest: number;
  /** Empty when nothing is to be paid. */
  paymentUrl: string;
  /** Opens the tickets. */
  signature: string;
}

export interface GuestTicketsResult extends UseCaseResult {
  guestTicketData?: GuestTicketData;
}

/** A sale whose payment page was opened on this device, as the guest saw it. Who they are doesn't stay on the device. */
export interface GuestSale extends Pick<GuestTicketData, 'idGuest' | 'signature'> {
  idApplication: number;
  name: string;
  quantity: number;
  price: string;
  at: number;
}

/** What came of it: no tickets when nothing was paid, null without an answer. */
export interface EarlierSale extends GuestSale {
  tickets: BoughtGuestTicket[] | null;
}

/** Sells tickets to a guest, who may still have to pay them. */
@Service()
export class AddGuestTicketsCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly guestTicketsService = inject(GuestTicketsService);

  execute(params: AddGuestTicketsParams): Promise<Sent<GuestTicketsResult>> {
    const wanted = {
      id_application: params.idApplication,
      id_ticket: params.idTicket,
      quantity: params.quantity,
      first_name: params.firstName,
      last_name: params.lastName,
      email: params.email,
      telephone: params.phone || null,
    };
    return this.authService.send(this.apiRoutes.addGuestTicketsUrl(), wanted, {
      errors: '',
      isPublic: true,
      read: ({ data }) =>
        data?.id_guest
          ? {
              success: ResponseStatus.SUCCESS,
              guestTicketData: {
                idGuest: readNumber(data.id_guest),
                paymentUrl: readText(data.payment_guest_url),
                signature: readText(data.ticket_details_signature),
              },
            }
          : null,
    });
  }

  /** Stored until the guest has seen its tickets. */
  remember(sale: GuestSale): void {
    this.write([...this.readAll(), sale]);
  }

  forget({ idGuest }: Pick<GuestSale, 'idGuest'>): void {
    this.write(this.readAll().filter((sale) => sale.idGuest !== idGuest));
  }

  /** How the sales of this device stand. */
  lookAtSales(idApplication: number): Promise<EarlierSale[]> {
    const sales = this.readAll().filter((sale) => sale.idApplication === idApplication);
    return Promise.all(sales.map(async (sale) => ({ ...sale, tickets: await glance(() => this.getTickets(sale)) })));
  }

  getTickets({ idApplication, idGuest, signature }: GuestSale): Observable<BoughtGuestTicket[] | null> {
    return this.guestTicketsService.getBoughtGuestTickets(idGuest, idApplication, signature);
  }

  private readAll(): GuestSale[] {
    const sales: GuestSale[] = JSON.parse(LocalStorageService.getStorageData(StorageKey.OPEN_GUEST_SALES) ?? '[]');
    return Array.isArray(sales) ? sales.filter(({ at }) => Date.now() - at < LONGEST_PAYMENT) : [];
  }

  private write(sales: GuestSale[]): void {
    LocalStorageService.setStorageData(StorageKey.OPEN_GUEST_SALES, JSON.stringify(sales));
  }
}
