import { inject, Injector, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { ApplicationService } from '@app/core/session/application.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import type { MyIds } from '@app/models/accounts/my-ids';
import { parseDate } from '@app/models/common/parse-date';
import { readList, readRecord } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import { type MembershipRenewalWarning, MembershipWarningType } from '@app/models/memberships/membership-renewal-warning';
import type { UserMembership } from '@app/models/memberships/user-membership';
import { UserMembershipBuilder } from '@app/models/memberships/user-membership.builder';
import type { UserMembershipSummary } from '@app/models/memberships/user-membership-summary';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { ModalController } from '@app/core/overlays/modal-controller';
import { firstValueFrom, map, type Observable, of, switchMap } from 'rxjs';
import { FinancialBuilder } from '../finance/financial.builder';

/** A warning that the member left alone, silent until its date has passed. */
export interface IgnoredMembershipRenewal {
  id: number;
  expirationDateFromCache: string;
}

@Service()
export class MembershipService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly applicationService = inject(ApplicationService);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly financialBuilder = inject(FinancialBuilder);
  private readonly injector = inject(Injector);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly userMembershipBuilder = inject(UserMembershipBuilder);

  /** All that the member holds or held. Null without an answer, like all that follows. */
  getMyMembershipsDTO(): Observable<UserMembershipSummary[] | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getUserMembershipsUrl(), asAuthor)
      .pipe(map(withData((data) => this.userMembershipBuilder.buildUserMemberships(data['user_memberships']))));
  }

  getMyMembership(idUserMembership: number): Observable<UserMembership | null> {
    const params = { id_user_membership: idUserMembership };
    return this.authService.callAsMember(this.apiRoutes.getUserMembershipByIdUrl(), params).pipe(
      map((reply) => {
        const membership = readRecord(replyData(reply)?.['user_membership']);
        return membership && this.userMembershipBuilder.buildUserMembership(membership);
      }),
    );
  }

  /** What is paid beside the fees, such as the joining fee. */
  getOtherPayments(idUserMembership: number): Observable<FinancePayment[] | null> {
    return this.getPayments(this.apiRoutes.getUserMembershipOtherPaymentsUrl(), idUserMembership).pipe(
      map((data) => data && this.financialBuilder.buildMembershipOtherPayment(data['membership_other_payments'])),
    );
  }

  getFeePayments(idUserMembership: number): Observable<FinancePayment[] | null> {
    return this.getPayments(this.apiRoutes.getUserMembershipFeesUrl(), idUserMembership).pipe(
      switchMap((data) => (data ? this.financialBuilder.buildMembershipFeePayment(data['membership_fees']) : of(null))),
    );
  }

  getTransactions(idUserMembership: number): Observable<FinancePayment[] | null> {
    return this.getPayments(this.apiRoutes.getUserMembershipTransactionsUrl(), idUserMembership).pipe(
      map((data) => data && this.financialBuilder.buildMembershipTransactionPayment(data['transactions'])),
    );
  }

  getMembershipsToAutoRenew(): Observable<MembershipRenewalWarning[] | null> {
    const url = ({ idUser }: MyIds) => this.apiRoutes.membershipToAutoRenewUrl(idUser);
    return this.getWarnings(url, 'memberships_to_autorenew', MembershipWarningType.RENEW);
  }

  getMembershipsToExpire(): Observable<MembershipRenewalWarning[] | null> {
    const url = ({ idUser }: MyIds) => this.apiRoutes.membershipToExpireUrl(idUser);
    return this.getWarnings(url, 'memberships_to_end_commitment', MembershipWarningType.EXPIRATION);
  }

  /** Warns of renewals and ends of commitment that the member has not yet chosen to leave alone. */
  async openRenewMembershipModal(): Promise<void> {
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    const lists = await Promise.all([
      center?.sendAutoRenewEmail ? firstValueFrom(this.getMembershipsToAutoRenew()) : [],
      center?.sendExpirationEmail ? firstValueFrom(this.getMembershipsToExpire()) : [],
    ]);
    const warnings = lists.flatMap((list) => list ?? []);
    const isComplete = !lists.includes(null);
    const today = new Date().setHours(0, 0, 0, 0);
    const ignored = this.getIgnoredMembershipsRenewal()?.filter(
      ({ id, expirationDateFromCache }) =>
        parseDate(expirationDateFromCache).getTime() >= today && (!isComplete || warnings.some((warning) => warning.id === id)),
    );
    if (ignored?.length) this.setIgnoredMembershipsRenewal(ignored);
    const membershipWarnings = warnings.filter(({ id }) => !ignored?.some((entry) => entry.id === id));
    if (!membershipWarnings.length) return;
    const { RenewMembershipModal } = await import('./renew-membership.modal');
    const modal = await this.injector.get(ModalController).create({
      component: RenewMembershipModal,
      componentProps: { membershipWarnings },
      backdropDismiss: false,
      titleKey: 'memberships',
    });
    await modal.present();
    await modal.onDidDismiss();
  }

  /** Only the centre itself cancels this one. */
  async openCannotCancelModal(): Promise<void> {
    const { CannotCancelMembershipModal } = await import('@app/shared/modals/notices/cannot-cancel-membership.modal');
    const modalController = this.injector.get(ModalController);
    const modal = await modalController.create({ component: CannotCancelMembershipModal, titleKey: 'cancel_membership' });
    await modal.present();
  }

  getIgnoredMembershipsRenewal(): IgnoredMembershipRenewal[] | undefined {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.IGNORED_MEMBERSHIPS_RENEWAL);
    return this.cacheBuilder.buildIgnoredMemberships(stored);
  }

  setIgnoredMembershipsRenewal(ignored: IgnoredMembershipRenewal[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.IGNORED_MEMBERSHIPS_RENEWAL, ignored);
  }

  private getPayments(url: string, idUserMembership: number): Observable<Reply | null> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_user_membership: idUserMembership });
    return this.authService.callAsMember(url, params).pipe(map(replyData));
  }

  private getWarnings(
    url: (ids: MyIds) => string,
    list: string,
    type: MembershipWarningType,
  ): Observable<MembershipRenewalWarning[] | null> {
    return withLoader(this.loaderService, this.authService.callAsMember(url, asAuthor, ApiMethod.GET)).pipe(
      map(
        withData((data) => readList(data[list]).map((entry) => this.userMembershipBuilder.buildMembershipSettings(entry, type))),
      ),
    );
  }
}
