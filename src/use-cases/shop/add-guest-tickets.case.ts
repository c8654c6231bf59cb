import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { quietly } from '@app/core/loading/changes';
import { StorageKey } from '@app/core/storage/storage-key';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber, readText } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';
import { GuestTicketsService } from '@app/services/guest-tickets/guest-tickets.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';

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

/** Sales to one guest whose payment page was opened, and whose end is not known. */
interface UnpaidSales {
  /** Of the ticket and the guest's address, which doesn't stay on the device itself. */
  digest: string;
  sales: GuestTicketData[];
}

/** Sells tickets to a guest, who may still have to pay them. */
@Service()
export class AddGuestTicketsCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly guestTicketsService = inject(GuestTicketsService);
  private readonly translateService = inject(TranslateService);

  async execute(params: AddGuestTicketsParams): Promise<UseCaseResult & { guestTicketData?: GuestTicketData }> {
    const request = this.authService.callApi(this.apiRoutes.addGuestTicketsUrl(), ApiMethod.POST, {
      id_application: params.idApplication,
      id_ticket: params.idTicket,
      quantity: params.quantity,
      first_name: params.firstName,
      last_name: params.lastName,
      email: params.email,
      telephone: params.phone || null,
    });
    const reply = await firstValueFrom(quietly(request));
    if (!reply) return NO_ANSWER;
    const data = replyData(reply);
    if (!data?.['id_guest']) return { success: ResponseStatus.API_ERROR, message: this.translateService.instant('error.8') };
    return {
      success: ResponseStatus.SUCCESS,
      guestTicketData: {
        idGuest: readNumber(data['id_guest']),
        paymentUrl: readText(data['payment_guest_url']),
        signature: readText(data['ticket_details_signature']),
      },
    };
  }

  /** Stored until it is known to be paid, or something else is bought in this tab. */
  async remember(params: AddGuestTicketsParams, sale: GuestTicketData): Promise<void> {
    const sales = [...(await this.getUnpaid(params)), sale];
    const unpaid: UnpaidSales = { digest: await digestOf(params), sales };
    sessionStorage.setItem(StorageKey.OPEN_GUEST_SALES, JSON.stringify(unpaid));
  }

  /** Of the same tickets for the same guest. */
  async getUnpaid(params: AddGuestTicketsParams): Promise<GuestTicketData[]> {
    const unpaid: UnpaidSales | null = JSON.parse(sessionStorage.getItem(StorageKey.OPEN_GUEST_SALES) ?? 'null');
    return unpaid?.digest === (await digestOf(params)) ? unpaid.sales : [];
  }

  /** The one that was paid after all: the bank may take its time. False without any, null without an answer. */
  async findPaid(params: AddGuestTicketsParams): Promise<GuestTicketData | false | null> {
    const sales = await this.getUnpaid(params);
    const tickets = await Promise.all(
      sales.map(({ idGuest, signature }) =>
        firstValueFrom(quietly(this.guestTicketsService.getBoughtGuestTickets(idGuest, params.idApplication, signature))),
      ),
    );
    return sales.find((_, index) => tickets[index]?.length) ?? (tickets.includes(null) ? null : false);
  }

  forgetSales(): void {
    sessionStorage.removeItem(StorageKey.OPEN_GUEST_SALES);
  }
}

async function digestOf({ email, idApplication, idTicket }: AddGuestTicketsParams): Promise<string> {
  const text = [idApplication, idTicket, email.trim().toLowerCase()].join();
  const bytes = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text));
  return btoa(String.fromCharCode(...new Uint8Array(bytes)));
}
