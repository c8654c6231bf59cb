import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import type { MyIds } from '@app/models/accounts/my-ids';
import { readCode, readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import { readDue } from '@app/models/payment/amount';
import { PaidStatus } from '@app/models/payment/paid-status';
import { UserPenalty } from '@app/models/penalties/user-penalty';
import { defer, map, type Observable, of } from 'rxjs';

/** Something that the centre penalises. */
export interface ApplicationPenalty {
  id: number;
  name: string;
}

@Service()
export class PenaltiesService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);

  /** Kept for a day. Null without an answer. */
  getApplicationPenalties(): Observable<ApplicationPenalty[] | null> {
    return defer(() => {
      const cached = this.getPenaltiesFromCache();
      if (cached) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getApplicationPenaltiesUrl(), asAuthor).pipe(
        map((reply) => {
          const data = replyData(reply);
          if (!data) return null;
          const penalties = readList(data).map((penalty) => ({
            id: readNumber(penalty['id_penalty']),
            name: readText(penalty['name_penalty']),
          }));
          this.localStorageService.setStringifyStorageData(StorageKey.APP_PENALTIES, penalties);
          return penalties;
        }),
      );
    });
  }

  getPenaltiesFromCache(): ApplicationPenalty[] | undefined {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.APP_PENALTIES, true);
    return this.cacheBuilder.buildApplicationPenalties(stored);
  }

  /** Null without an answer. */
  getUserPenalties(): Observable<UserPenalty[] | null> {
    const url = ({ idUser }: MyIds) => this.apiRoutes.getUserPenaltiesUrl(idUser);
    return this.authService
      .callAsMember(url, asAuthor, ApiMethod.GET)
      .pipe(map(withData((data) => readList(data['penalties']).map(buildUserPenalty))));
  }
}

function buildUserPenalty(penalty: Reply): UserPenalty {
  return UserPenalty.of({
    idUserPenalty: readNumber(penalty['id_user_penalty']),
    namePenalty: readText(penalty['name_penalty']),
    blockAccess: readFlag(penalty['block_access']),
    blockBookings: readFlag(penalty['block_bookings']),
    blockBookingsMeanwhile: readFlag(penalty['block_bookings_meanwhile']),
    deleteBookings: readFlag(penalty['delete_bookings']),
    penaltySince: readText(penalty['penalty_since']),
    penaltyUntil: readText(penalty['penalty_until']) || null,
    extraFee: readNumber(penalty['extra_fee']),
    totalDueToPay: readDue(penalty),
    paymentStatus: readCode<PaidStatus>(PaidStatus, penalty['payment_status'], PaidStatus.NOT_APPLICABLE),
  });
}
