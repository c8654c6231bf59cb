import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import type { MyIds } from '@app/models/accounts/my-ids';
import type { Reply } from '@app/models/common/reply';
import { withData } from '@app/models/common/reply-data';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancePaymentStatus } from '@app/models/payment/finance-payment-status';
import { ModalService } from '@app/shared/modals/modal.service';
import { map, type Observable } from 'rxjs';
import { FinancialBuilder } from './financial.builder';

/** What the member has paid at the centre, and what is still to pay. Each list is null without an answer. */
@Service()
export class FinancialService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly financialBuilder = inject(FinancialBuilder);
  private readonly modalService = inject(ModalService);

  getMyReceipts(): Observable<FinancePayment[] | null> {
    return this.getPayments(this.apiRoutes.getUserReceiptsUrl(), {}, (data) =>
      this.financialBuilder.buildMyReceipts(data['receipts']),
    );
  }

  getProcessingPayments(): Observable<FinancePayment[] | null> {
    return this.getPayments(this.apiRoutes.getUserProcessingPayments(), asAuthor, (data) =>
      this.financialBuilder.buildProcessingPayment(data['scheduled_payments']),
    );
  }

  /** Those to come, or with any other status those that should have been paid by now. */
  getUserScheduledPayments(status: FinancePaymentStatus): Observable<FinancePayment[] | null> {
    const filter = status === FinancePaymentStatus.FUTURE ? 'future' : 'past';
    const params = (ids: MyIds) => ({ ...asAuthor(ids), payments_to_filter: filter });
    return this.getPayments(this.apiRoutes.getUserScheduledPayments(), params, (data) =>
      this.financialBuilder.buildScheduledPayments(data['scheduled_payments'], status),
    );
  }

  async openReceiptView(url: string): Promise<void> {
    const modal = await this.modalService.createBasicWebViewModal('receipt', url);
    await modal.present();
  }

  private getPayments(
    url: string,
    params: ApiParams | ((ids: MyIds) => ApiParams),
    build: (data: Reply) => FinancePayment[],
  ): Observable<FinancePayment[] | null> {
    return this.authService.callAsMember(url, params).pipe(map(withData(build)));
  }
}
