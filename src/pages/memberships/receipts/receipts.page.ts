import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancePaymentStatus } from '@app/models/payment/finance-payment-status';
import { FinancialService } from '@app/services/finance/financial.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { type PaymentsAndText, PaymentsSectionComponent } from '../payments/payments-section.component';

enum ReceiptsTab {
  RECEIPTS = 0,
  PENDING_AND_FUTURE = 1,
}

const MAX_RECEIPTS = 150;

/** What the member paid, by month, and what is still to pay. */
@Component({
  selector: 'app-financial',
  imports: [PaymentsSectionComponent, SharedComponentsModule],
  templateUrl: './receipts.page.html',
  styleUrl: './receipts.page.css',
})
export class ReceiptsPage {
  private readonly datesService = inject(DatesService);
  private readonly financialService = inject(FinancialService);
  private readonly translateService = inject(TranslateService);

  private readonly content = viewChild.required(IonContent);

  protected readonly selectedTab = signal(ReceiptsTab.RECEIPTS);
  /** The second tab loads on its first visit; only what is pending comes with the page, for the tab's number. */
  private readonly wasPendingOpened = signal(false);
  private readonly whenOpened = () => this.wasPendingOpened() || undefined;

  protected readonly receipts = load({ ask: () => this.financialService.getMyReceipts() });
  protected readonly pending = load({ ask: () => this.financialService.getUserScheduledPayments(FinancePaymentStatus.PENDING) });
  protected readonly processing = load({
    params: this.whenOpened,
    ask: () => this.financialService.getProcessingPayments(),
  });
  protected readonly future = load({
    params: this.whenOpened,
    ask: () => this.financialService.getUserScheduledPayments(FinancePaymentStatus.FUTURE),
  });
  protected readonly pendingAndFuture = [this.pending, this.processing, this.future];

  protected readonly tabs = computed(() =>
    [
      { id: ReceiptsTab.RECEIPTS, key: 'receipts', badgeCount: 0 },
      { id: ReceiptsTab.PENDING_AND_FUTURE, key: 'pending_and_future', badgeCount: this.pending.value()?.length },
    ].map(({ key, ...tab }) => ({ ...tab, text: this.translateService.translate(key)() })),
  );
  protected readonly receiptsRow = computed(() => this.orderAndTransformReceipts(this.receipts.value() ?? []));
  protected readonly isEmpty = computed(() => this.pendingAndFuture.every(({ value }) => value()?.length === 0));

  protected readonly Tab = ReceiptsTab;
  protected readonly trackBy = ({ text }: PaymentsAndText): string => text;

  constructor() {
    GoogleAnalyticsService.trackRoute('Financial');
  }

  protected selectTab(tab: ReceiptsTab): void {
    this.selectedTab.set(tab);
    void this.content().scrollToTop(0);
    if (tab !== ReceiptsTab.PENDING_AND_FUTURE) return;
    this.wasPendingOpened.set(true);
    // A debt must not stay hidden by an answer that got lost before.
    if (this.pending.hasFailed()) this.pending.reload();
  }

  /** By month, in the server's order. */
  private orderAndTransformReceipts(receipts: readonly FinancePayment[]): PaymentsAndText[] {
    const months = new Map<string, FinancePayment[]>();
    for (const receipt of receipts.slice(0, MAX_RECEIPTS)) {
      const month = this.datesService.getShortMonthAndYear(parseDate(receipt.dateTime));
      months.set(month, [...(months.get(month) ?? []), receipt]);
    }
    return [...months].map(([text, payments]) => ({ text, payments }));
  }
}
