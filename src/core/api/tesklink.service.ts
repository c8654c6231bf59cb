import { HttpClient } from '@angular/common/http';
import { inject, Injector, Service } from '@angular/core';
import { customization } from '@app/customization';
import type { LoginAccount, SocialCenterAccounts } from '@app/models/accounts/login-account';
import type { CenterAddress } from '@app/models/center/app-data';
import { CenterInfo } from '@app/models/center/center-info';
import { CenterApplications, GenericApps } from '@app/models/common/enumerations';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { DONE, NO_ANSWER, NOT_DONE, type Sent, TOLD, type UseCaseResult } from '@app/models/common/use-case-result';
import { catchError, defer, firstValueFrom, map, type Observable, of, timeout } from 'rxjs';
import { DialogService } from '../feedback/dialog.service';
import { LoaderService } from '../feedback/loader.service';
import { ToasterService } from '../feedback/toaster.service';
import { withLoader } from '../feedback/with-loader';
import { ChangeService } from '../loading/change.service';
import { AccountsService } from '../session/accounts.service';
import { ApplicationService } from '../session/application.service';
import { LoggedSessionService } from '../session/logged-session.service';
import { CacheBuilder } from '../storage/cache-builder.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { escapeMarkup } from '../utilities/escape-markup';
import { UtilitiesService } from '../utilities/utilities.service';
import { LONGEST_WAIT } from './api.service';
import { AuthService } from './auth.service';
import { TesklinkApiRoutes } from './tesklink-api-routes';
import { TesklinkTokenRefresh } from './tesklink-token-refresh.service';

/** One centre of the cross-centre platform. */
export interface SocialCenter {
  idCenter: number;
  name: string;
  image: string;
  address: CenterAddress;
  coordinates: { latitude: number; longitude: number };
}

export interface BindingResult extends UseCaseResult {
  /** The new one, as the platform writes it. */
  account?: Reply;
}

export interface AppOnSocialState {
  idApplication: number;
  isOnSocial: boolean;
}

const SANDBOX_TEXT = 'test_mode_not_allowed';
/** The member already has an account at this centre. */
const ALREADY_MEMBER_ERROR = 12;

const EDITION_NAMES: Readonly<Record<number, string>> = { [GenericApps.TESKFIT]: 'teskfit', [GenericApps.TESKPLAY]: 'teskplay' };

/** The API of the cross-centre platform, where one account is linked to accounts at several centres. */
@Service()
export class TesklinkService {
  private readonly accountsService = inject(AccountsService);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly changeService = inject(ChangeService);
  private readonly dialogService = inject(DialogService);
  private readonly http = inject(HttpClient);
  private readonly injector = inject(Injector);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly tesklinkApi = inject(TesklinkApiRoutes);
  private readonly tesklinkTokenRefresh = inject(TesklinkTokenRefresh);
  private readonly toasterService = inject(ToasterService);
  private readonly utilitiesService = inject(UtilitiesService);

  static getCenterDefaultImage(): string {
    const edition = EDITION_NAMES[customization.filterApp];
    return edition ? `../../../assets/images/${edition}-default-center-image.jpg` : '';
  }

  refreshTesklinkToken(): Observable<boolean> {
    return this.tesklinkTokenRefresh.refreshTesklinkToken();
  }

  getFilterAppName(): string {
    return EDITION_NAMES[customization.filterApp] ?? '';
  }

  /** Null without an answer. A sign-in passes its own token, which is not stored yet. */
  getSocialCenters(token = ''): Observable<SocialCenter[] | null> {
    return defer(() => {
      if (this.utilitiesService.isPersonalizedApp() || UtilitiesService.isSandboxEnvironment()) {
        this.showRefusal();
        return of([]);
      }
      const edition = this.getFilterAppName();
      return this.post(this.tesklinkApi.getApplicationsUrl(), { social_network: edition, site_id: edition }, token).pipe(
        map((reply) => reply && readList(reply).map(buildSocialCenter)),
      );
    });
  }

  /** Null without an answer. */
  async getSocialLinkedAndUnlikedAccounts(): Promise<{ linked: SocialCenter[]; unlinked: SocialCenter[] } | null> {
    const centers = await firstValueFrom(this.getSocialCenters());
    if (!centers) return null;
    const linked = this.generateCentersOptionsForLinkedAccounts(centers);
    const linkedIds = linked.map(({ idCenter }) => idCenter);
    return { linked, unlinked: this.generateUnlinkedCentersOptions(centers, linkedIds) };
  }

  generateCentersOptionsForLinkedAccounts(centers: SocialCenter[]): SocialCenter[] {
    return this.getMyCurrentAssociatedCenterOptions().flatMap((group) =>
      centers
        .filter(({ idCenter }) => idCenter === group.idCenter)
        .slice(0, 1)
        .map(withImage),
    );
  }

  generateUnlinkedCentersOptions(centers: SocialCenter[], linkedIds: number[]): SocialCenter[] {
    return centers.filter(({ idCenter }) => idCenter && !linkedIds.includes(idCenter)).map(withImage);
  }

  getCenterInfo(): Observable<CenterInfo | null> {
    return defer(() => {
      if (UtilitiesService.isSandboxEnvironment()) return of(null);
      const { idApplication } = this.loggedSessionService.getMyIds();
      return this.http.get<Reply | null>(this.tesklinkApi.getApplicationUrl() + idApplication).pipe(
        map((reply) => (reply ? this.buildTesklinkAppInfo(reply) : null)),
        catchError(() => of(null)),
      );
    });
  }

  buildTesklinkAppInfo(reply: Reply): CenterInfo {
    const { address, contact_information: contact, social_media: media, photo_collection: photos } = reply;
    return CenterInfo.of({
      name: readText(reply['name']),
      address: address && {
        street: readText(address.street_line),
        town: readText(address.town),
        postalCode: readText(address.postal_code),
        country: readText(address.country),
      },
      email: readText(contact?.email),
      instagram: readText(media?.instagram),
      facebook: readText(media?.facebook),
      website: readText(contact?.web),
      photos: readList(photos?.application_photos).map((photo) => readText(photo['link'])),
    });
  }

  /** Creates an account for the member at another centre. */
  async bindNewTesklinkAccount(idApplication: number, centerName: string): Promise<Sent<BindingResult>> {
    const account = this.accountsService.getMyCurrentStoredAccount();
    if (!account?.loggedWithSocialAccount || UtilitiesService.isSandboxEnvironment()) {
      this.showRefusal();
      return TOLD;
    }
    const body = {
      id_social_user: account.idTesklinkUser,
      id_application: idApplication,
      site_id: this.getFilterAppName(),
    };
    const result = await this.authService.send(this.tesklinkApi.createAndBindNewAccountUrl(), body, {
      errors: 'error.signUp.',
      values: () => ({ application_name: centerName }),
      read: (account) => (account['id_user'] ? { ...DONE, account } : NO_ANSWER),
    });
    if (Number(result.code) !== ALREADY_MEMBER_ERROR) return result;
    // Too long for a toast.
    void this.dialogService.showErrorMessage(escapeMarkup(result.message!));
    return TOLD;
  }

  /** Null when the request failed, which counts as false. */
  checkApplicationIsInSocial(): Observable<boolean | null> {
    return defer(() => {
      const { idApplication } = this.loggedSessionService.getMyIds();
      if (idApplication === CenterApplications.TEST_APPLICATION || UtilitiesService.isSandboxEnvironment()) {
        this.setAppOnSocialState({ isOnSocial: false, idApplication });
        return of(false);
      }
      const cached = this.getAppOnSocialState();
      if (cached?.idApplication === idApplication) return of(cached.isOnSocial);
      const body = { tesk_application_id: idApplication };
      return withLoader(this.loaderService, this.post(this.tesklinkApi.isApplicationInSocialUrl(), body)).pipe(
        map((reply) => {
          if (!reply) {
            this.toasterService.showErrorMessage();
            return null;
          }
          const isOnSocial = readFlag(reply['is_in_tesklink']);
          this.setAppOnSocialState({ isOnSocial, idApplication });
          return isOnSocial;
        }),
      );
    });
  }

  getAppOnSocialState(): AppOnSocialState | undefined {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.IS_APPLICATION_ON_SOCIAL, true);
    return this.cacheBuilder.buildAppOnSocialState(stored);
  }

  setAppOnSocialState(state: AppOnSocialState): void {
    this.localStorageService.setStringifyStorageData(StorageKey.IS_APPLICATION_ON_SOCIAL, state);
  }

  async canSignUpOnSocial(): Promise<boolean> {
    if (this.loggedSessionService.getMyDetails().isTesklinkUser || this.utilitiesService.isPersonalizedApp()) return false;
    return ApplicationService.requireSocialAccount() && (await firstValueFrom(this.checkApplicationIsInSocial())) === true;
  }

  /** Whether it was sent. A failure has been shown. */
  async sendDeletionEmail(): Promise<boolean> {
    if (UtilitiesService.isSandboxEnvironment()) {
      this.showRefusal();
      return false;
    }
    const params = { username: this.loggedSessionService.getMyParentAccountUsername() };
    const result = await this.authService.send(this.tesklinkApi.requestAccountDeletionUrl(), params, {
      errors: '',
      read: ({ emailSent }) => (readFlag(emailSent) ? DONE : null),
    });
    // A second message does no harm.
    return this.changeService.tell(result.isUnanswered ? NOT_DONE : result);
  }

  getMyCurrentAssociatedCenterOptions(): SocialCenterAccounts[] {
    const account = this.accountsService.getMyCurrentStoredAccount();
    return account?.loggedWithSocialAccount ? account.socialLinkedAccountsByCenter : [];
  }

  getAssociatedAccountsByIdUser(idUser: number): LoginAccount | undefined {
    return this.getMyCurrentAssociatedCenterOptions()
      .flatMap(({ linkedAccounts }) => linkedAccounts)
      .find((account) => account.idUser === idUser);
  }

  removeAssociatedSportAccount(idUser: number): void {
    const account = this.accountsService.getMyCurrentStoredAccount();
    if (!account?.loggedWithSocialAccount) return;
    const groups = account.socialLinkedAccountsByCenter
      .map((group) => ({ ...group, linkedAccounts: group.linkedAccounts.filter((linked) => linked.idUser !== idUser) }))
      .filter(({ linkedAccounts }) => linkedAccounts.length);
    this.accountsService.updateCurrentTesklinkAccount({ ...account, socialLinkedAccountsByCenter: groups });
  }

  /** Returns the only linked account of a centre, or the one that the member chooses. */
  async getLinkedAccountUser({ idCenter, linkedAccounts }: SocialCenterAccounts): Promise<LoginAccount | null | undefined> {
    if (linkedAccounts.length < 2) return linkedAccounts[0];
    const { ModalService } = await import('@app/shared/modals/modal.service');
    const idUser = await this.injector.get(ModalService).createSelectSocialUserModal(idCenter, linkedAccounts);
    return linkedAccounts.find((account) => account.idUser === idUser) ?? null;
  }

  private post(url: string, body: object, token = ''): Observable<Reply | null> {
    const headers: Record<string, string> = token ? { Authorization: `Bearer ${token}` } : {};
    return this.http.post<Reply | null>(url, body, { headers }).pipe(
      timeout(LONGEST_WAIT),
      catchError(() => of(null)),
    );
  }

  private showRefusal(): void {
    this.toasterService.showErrorMessage(UtilitiesService.isSandboxEnvironment() ? SANDBOX_TEXT : '');
  }
}

function buildSocialCenter(center: Reply): SocialCenter {
  const { address, location } = center;
  return {
    idCenter: readNumber(center['id_application']),
    name: readText(center['name']),
    image: readText(readList<string>(center['images'])[0]),
    address: {
      country: readText(address?.country),
      postalCode: readText(address?.postal_code),
      town: readText(address?.town),
      street: readText(address?.street),
    },
    coordinates: { latitude: readNumber(location?.latitude), longitude: readNumber(location?.longitude) },
  };
}

function withImage(center: SocialCenter): SocialCenter {
  return { ...center, image: center.image || TesklinkService.getCenterDefaultImage() };
}
