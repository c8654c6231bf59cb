/*
 * Lists the member's tickets with the slots left out of the total, and on a tap replaces the
 * dialog with a modal that shows the ticket's link. A socket connection goes with that modal: it
 * is started once the modal is presented and ended after the modal is dismissed. The button to buy
 * more stands outside `load-state`, so it does not depend on the load.
 */
import { Component, inject } from '@angular/core';
import { MatDialog, MatDialogTitle } from '@angular/material/dialog';
import { action } from '@app/core/actions/action';
import { load } from '@app/core/loading/load';
import type { UserTicket } from '@app/models/payment/user-ticket';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { NodeService } from '@app/services/access-control/node.service';
import { TicketsService } from '@app/services/vouchers/tickets.service';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { ModalService } from '@app/shared/modals/modal.service';
import { TranslatePipe } from '@ngx-translate/core';
import { BuyMoreComponent } from './buy-more.component';

/** The tickets that the member can still use. One that is tapped is shown to the readers at the door. */
@Component({
  selector: 'tickets-dialog',
  imports: [BuyMoreComponent, LoadStateComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'your_tickets' | translate }}</h2>
    <load-state failure="load_failed.tickets" shape="rows" [of]="tickets">
      <ul>
        @for (ticket of tickets.value(); track ticket.idTicketUser) {
          <li>
            <button type="button" (click)="openTicketModal(ticket)">
              <span class="name">{{ ticket.name }} ({{ ticket.code }})</span>
              <span class="badge" [class.alert__badge]="ticket.isRunningOut()">
                {{ ticket.remainingSlots }}/{{ ticket.totalSlots }}
              </span>
            </button>
          </li>
        }
      </ul>
    </load-state>
    <buy-more [type]="TICKET" />
  `,
  styleUrl: './wallet-dialog.css',
})
export class TicketsDialog {
  private readonly dialog = inject(MatDialog);
  private readonly modalService = inject(ModalService);
  private readonly nodeService = inject(NodeService);
  private readonly ticketsService = inject(TicketsService);

  protected readonly tickets = load({ ask: () => this.ticketsService.getMyTickets(true) });

  protected readonly openTicketModal = action(async ({ link }: UserTicket) => {
    // Closes all open dialogs before the modal comes up. The function runs on after this component
    // is gone, as its services are already held in fields.
    this.dialog.closeAll();
    const modal = await this.modalService.createBasicWebViewModal('ticket', link);
    await modal.present();
    // Not awaited here, because the member may dismiss the modal while the connection is still
    // being made. The `catch` turns a failure into null at once, so the ticket stays on show
    // without a connection and no rejection goes unhandled.
    const connecting = this.nodeService.connectToSocketAndAddListeners(modal).catch(() => null);
    await modal.onDidDismiss();
    // Waits for the attempt to settle even after the modal is gone, so a connection that comes up
    // late is ended too. After a failed attempt the argument is null.
    this.nodeService.disconnectFromSocket(await connecting);
  });

  protected readonly TICKET = PurchasableItemType.TICKET;
}
