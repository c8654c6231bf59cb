import { Component, computed, inject, input } from '@angular/core';
import { load } from '@app/core/loading/load';
import { MembershipService } from '@app/services/memberships/membership.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { combineLatest, map } from 'rxjs';
import { PaymentsSectionComponent } from '../payments/payments-section.component';

/** What was paid for a membership, and what is still to pay. */
@Component({
  selector: 'membership-payments',
  imports: [PaymentsSectionComponent, SharedComponentsModule],
  template: `
    <load-state failure="load_failed.payments" shape="rows" [of]="[transactions, openPayments]">
      @if (isEmpty()) {
        <empty-view iconName="fa-file-invoice" [text]="'no_payments' | translate" />
      } @else {
        <div class="blocks">
          <payments-section filterValue="show_last_3" [paymentsAndText]="transactionsRow()" />
          <payments-section filterValue="show_last_3" [list]="openPayments" [paymentsAndText]="openPaymentsRow()" />
        </div>
      }
    </load-state>
  `,
  styles: `
    .blocks {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    @media (min-width: 1024px) {
      .blocks {
        grid-template-columns: repeat(2, minmax(0, 1fr));
        align-items: start;
        gap: var(--space-6);
      }
    }
  `,
})
export class MembershipPaymentsComponent {
  readonly idUserMembership = input.required<number>();

  private readonly membershipService = inject(MembershipService);
  private readonly translateService = inject(TranslateService);

  protected readonly transactions = load({
    params: this.idUserMembership,
    ask: (id) => this.membershipService.getTransactions(id),
  });
  protected readonly openPayments = load({
    params: this.idUserMembership,
    ask: (id) =>
      combineLatest([this.membershipService.getFeePayments(id), this.membershipService.getOtherPayments(id)]).pipe(
        map(([fees, others]) => fees && others && [...fees, ...others].filter((payment) => !payment.isFinishedPayment())),
      ),
  });

  protected readonly transactionsRow = computed(() => ({
    text: this.translateService.instant('payments_made'),
    payments: this.transactions.value() ?? [],
  }));
  protected readonly openPaymentsRow = computed(() => ({
    text: this.translateService.instant('upcomings_and_pending_payments'),
    payments: this.openPayments.value() ?? [],
  }));
  protected readonly isEmpty = computed(() => this.transactions.value()?.length === 0 && this.openPayments.value()?.length === 0);
}
