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
import { readList } from '@app/models/common/read';
import { type MembershipRenewalWarning, MembershipWarningType } from '@app/models/memberships/membership-renewal-warning';
import { UserMembershipBuilder } from '@app/models/memberships/user-membership.builder';
import { ModalController } from '@app/core/overlays/modal-controller';
import { firstValueFrom, map, type Observable } from 'rxjs';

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
  private readonly injector = inject(Injector);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly userMembershipBuilder = inject(UserMembershipBuilder);

  getMembershipsToAutoRenew(): Observable<MembershipRenewalWarning[]> {
    const url = ({ idUser }: MyIds) => this.apiRoutes.membershipToAutoRenewUrl(idUser);
    return this.getWarnings(url, 'memberships_to_autorenew', MembershipWarningType.RENEW);
  }

  getMembershipsToExpire(): Observable<MembershipRenewalWarning[]> {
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
    const warnings = lists.flat();
    const today = new Date().setHours(0, 0, 0, 0);
    const ignored = this.getIgnoredMembershipsRenewal()?.filter(
      ({ id, expirationDateFromCache }) =>
        parseDate(expirationDateFromCache).getTime() >= today && warnings.some((warning) => warning.id === id),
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

  getIgnoredMembershipsRenewal(): IgnoredMembershipRenewal[] | undefined {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.IGNORED_MEMBERSHIPS_RENEWAL);
    return this.cacheBuilder.buildIgnoredMemberships(stored);
  }

  setIgnoredMembershipsRenewal(ignored: IgnoredMembershipRenewal[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.IGNORED_MEMBERSHIPS_RENEWAL, ignored);
  }

  private getWarnings(
    url: (ids: MyIds) => string,
    list: string,
    type: MembershipWarningType,
  ): Observable<MembershipRenewalWarning[]> {
    return withLoader(this.loaderService, this.authService.callAsMember(url, asAuthor, ApiMethod.GET)).pipe(
      map((reply) =>
        readList(reply?.['data']?.[list]).map((entry) => this.userMembershipBuilder.buildMembershipSettings(entry, type)),
      ),
    );
  }
}
