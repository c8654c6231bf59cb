import { Component, inject, input } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import type { UserProfileItems } from '@app/models/users/user-profile-items';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** Else the first row would carry the frame of the focus. */
const DIALOG = { autoFocus: 'dialog' };

/** What the member holds at the centre in three figures, each with its dialog behind it. */
@Component({
  selector: 'wallet-counters',
  imports: [SharedComponentsModule],
  template: `
    @if (items().showVouchersSection) {
      <button type="button" (click)="openVouchers()">
        <span>{{ 'vouchers' | translate }}</span>
        <strong>{{ items().vouchersAvailableSlots }}/{{ items().vouchersTotalSlots }}</strong>
      </button>
    }
    @if (items().showTicketsSection) {
      <button type="button" (click)="openTickets()">
        <span>{{ 'tickets' | translate }}</span>
        <strong>{{ items().totalActiveTickets }}</strong>
      </button>
    }
    @if (items().showCreditSection) {
      <button type="button" (click)="openCredit()">
        <span>{{ 'credit' | translate }}</span>
        <strong>{{ items().credits | price }}</strong>
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      padding-block: var(--space-3);
    }

    :host(:empty) {
      display: none;
    }

    button {
      display: grid;
      flex: 1 1 0;
      gap: var(--space-1);
      justify-items: center;
      min-height: var(--tap-size);
      padding: 0 var(--space-2);
      border: 0;
      background: none;
      color: var(--color-text-muted);
      font: inherit;
      font-size: var(--text-sm);
      line-height: var(--line-tight);
      cursor: pointer;

      & + button {
        border-inline-start: 1px solid var(--color-border);
      }
    }

    strong {
      color: var(--color-primary);
      font-size: var(--text-xl);
    }
  `,
  host: { class: 'panel' },
})
export class WalletCountersComponent {
  readonly items = input.required<UserProfileItems>();

  private readonly dialogService = inject(DialogService);

  protected openVouchers(): void {
    void this.dialogService.open(() => import('./vouchers.dialog').then((m) => m.VouchersDialog), DIALOG);
  }

  protected openTickets(): void {
    void this.dialogService.open(() => import('./tickets.dialog').then((m) => m.TicketsDialog), DIALOG);
  }

  protected openCredit(): void {
    void this.dialogService.open(() => import('./credit.dialog').then((m) => m.CreditDialog), DIALOG);
  }
}
