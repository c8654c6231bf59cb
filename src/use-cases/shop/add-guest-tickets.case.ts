import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber, readText } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import { firstValueFrom } from 'rxjs';
import type { UseCaseResult } from '@app/models/common/use-case-result';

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

/** Sells tickets to a guest, who may still have to pay them. */
@Service()
export class AddGuestTicketsCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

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
    const data = replyData(await firstValueFrom(request));
    if (!data?.['id_guest']) return { success: ResponseStatus.API_ERROR };
    return {
      success: ResponseStatus.SUCCESS,
      guestTicketData: {
        idGuest: readNumber(data['id_guest']),
        paymentUrl: readText(data['payment_guest_url']),
        signature: readText(data['ticket_details_signature']),
      },
    };
  }
}
