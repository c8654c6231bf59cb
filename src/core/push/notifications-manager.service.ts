import { inject, Service } from '@angular/core';
import { customization } from '@app/customization';
import { environment } from '@app/environments/environment';
import { AppModule } from '@app/models/center/app-data';
import { Platforms } from '@app/models/common/enumerations';
import { TranslateService } from '@ngx-translate/core';
import { map, of, type Observable } from 'rxjs';
import { ApiMethod, ApiResultMarker } from '../api/api.enumerations';
import { ApiRoutes } from '../api/api-routes';
import { ApiService, type ApiResult } from '../api/api.service';
import { DeviceInfo } from '../device/device-info';
import { DevicePlatform } from '../device/device-platform';
import { LocalNotifications } from '../device/local-notifications';
import { PushNotifications } from '../device/push-notifications';
import { DialogService } from '../feedback/dialog.service';
import { quietly } from '../loading/changes';
import { errorAgent } from '../monitoring/error-agent';
import { RoutingService } from '../navigation/routing.service';
import { AccountsService } from '../session/accounts.service';
import { ApplicationService } from '../session/application.service';
import { SessionRecords } from '../session/session-records.service';
import { CacheBuilder } from '../storage/cache-builder.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { openedNotification, type NotificationData } from './opened-notification';

export interface RegisteredUser {
  idUser: number;
  idApplication: number;
}

export enum NotificationChannel {
  ACTIVITY = 'activity',
  BOOKING = 'booking',
  COURSE = 'course',
  POST = 'post',
  WOD = 'wod',
  CONVERSATION = 'conversation',
  PAYMENT = 'payment',
  DOCUMENT = 'document',
  OTHER = 'other',
}

export enum PushRegistrationError {
  TOO_MANY_REGISTRATIONS = 'TOO_MANY_REGISTRATIONS',
  SERVICE_NOT_AVAILABLE = 'SERVICE_NOT_AVAILABLE',
  AUTHENTICATION_FAILED = 'AUTHENTICATION_FAILED',
  MISSING_INSTANCEID_SERVICE = 'MISSING_INSTANCEID_SERVICE',
  TIMEOUT = 'TIMEOUT',
}

/** The text key of the channel's name, and the centre's module that it needs. */
const CHANNELS: Readonly<Record<NotificationChannel, { nameKey: string; module?: AppModule }>> = {
  [NotificationChannel.ACTIVITY]: { nameKey: 'activities', module: AppModule.ACTIVITIES },
  [NotificationChannel.BOOKING]: { nameKey: 'bookings', module: AppModule.RESOURCE_BOOKINGS },
  [NotificationChannel.COURSE]: { nameKey: 'courses', module: AppModule.COURSES },
  [NotificationChannel.POST]: { nameKey: 'menuOptions.news', module: AppModule.NEWS },
  [NotificationChannel.WOD]: { nameKey: 'module.21', module: AppModule.WODS },
  [NotificationChannel.CONVERSATION]: { nameKey: 'conversations' },
  [NotificationChannel.PAYMENT]: { nameKey: 'mmobile.payments' },
  [NotificationChannel.DOCUMENT]: { nameKey: 'documents' },
  [NotificationChannel.OTHER]: { nameKey: 'others' },
};

const REGISTRATION_ERROR_REPORTS: Readonly<Record<PushRegistrationError, string>> = {
  [PushRegistrationError.TOO_MANY_REGISTRATIONS]: 'Too many registrations notifications register',
  [PushRegistrationError.SERVICE_NOT_AVAILABLE]: 'Service not available notifications register',
  [PushRegistrationError.AUTHENTICATION_FAILED]: 'Authentication failed notifications register',
  [PushRegistrationError.MISSING_INSTANCEID_SERVICE]: 'Missing instance id service notifications register',
  [PushRegistrationError.TIMEOUT]: 'Timeout notifications register',
};

/** The maker's test user, whose devices often fail to register. */
const UNREPORTED_USER = 46;

const FIRST_ANDROID_WITH_CHANNELS = 8;

/** Registers the device for push notifications of the signed-in member. */
@Service()
export class NotificationsManager {
  private readonly accountsService = inject(AccountsService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly apiService = inject(ApiService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly deviceInfo = inject(DeviceInfo);
  private readonly dialogService = inject(DialogService);
  private readonly localNotifications = inject(LocalNotifications);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly routingService = inject(RoutingService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly translateService = inject(TranslateService);

  private registerDeviceInProgress = false;

  /** The account that a tapped push opened the app for. */
  static get notificationData(): NotificationData {
    return openedNotification.data;
  }

  static set notificationData(data: NotificationData) {
    openedNotification.data = data;
  }

  isPushNotificationsPluginUnavailable(): boolean {
    return !this.pushNotifications.isAvailable();
  }

  /** An account that is stored without signing in needs its own token: the session token belongs to another member. */
  async initPush(idUser: number, idApplication: number, skipRegister = false, token?: string): Promise<void> {
    if (this.isPushNotificationsPluginUnavailable()) return;
    // On Android both are one permission, and a second "no" is for ever.
    if (DevicePlatform.name !== Platforms.ANDROID) await this.localNotifications.requestPermission();
    if (await this.pushNotifications.requestPermission()) {
      await this.registerDeviceAndLoadListeners(idUser, idApplication, skipRegister, token);
    }
  }

  async registerDeviceAndLoadListeners(
    idUser: number,
    idApplication: number,
    skipRegister: boolean,
    token?: string,
  ): Promise<void> {
    await this.pushNotifications.onRegistered((deviceToken) => {
      if (!skipRegister) void this.sendDeviceToken(deviceToken, { idUser, idApplication }, token);
    });
    await this.pushNotifications.onRegistrationFailed((failure) => {
      if (errorAgent.isInstalled()) this.registerErrorProcess(failure, idUser);
    });
    await this.pushNotifications.register();
  }

  registerDevice(
    deviceToken: string,
    uniqueId: string,
    idUser: number,
    idApplication: number,
    token?: string,
  ): Observable<boolean> {
    const params = {
      ...this.describeDevice(deviceToken, uniqueId, idUser, idApplication),
      app_version: environment.apiCredentials.version,
    };
    return this.apiService.callApiTokenized(this.apiRoutes.registerDeviceUrl(), ApiMethod.POST, params, token).pipe(
      map((result) => {
        if (result === ApiResultMarker.INVALID_TOKEN) this.removeUserFromRegisteredUsersOnDevice(idUser);
        return this.isReply(result);
      }),
    );
  }

  /**
   * Unregisters whoever has no account on this device any more, but would still get their messages here: the server has refused the
   * account, or did not answer when they signed out.
   */
  async unregisterFormerMembers(): Promise<void> {
    const accounts = this.accountsService.getStoredAccounts();
    const linkedAccounts = accounts
      .flatMap((account) => account.socialLinkedAccountsByCenter)
      .flatMap((group) => group.linkedAccounts);
    const known = [...accounts, ...linkedAccounts, this.sessionRecords.member()].map((account) => account?.idUser);
    const former = (this.getRegisteredUsersFromCache() ?? []).filter(({ idUser }) => !known.includes(idUser));
    const uniqueId = former.length ? await this.deviceInfo.getId().catch(() => null) : null;
    if (uniqueId === null) return;
    for (const { idApplication, idUser } of former) this.unregisterDevice(idApplication, idUser, uniqueId).subscribe();
  }

  /** Without an answer the member stays noted, and the next start tries again. */
  unregisterDevice(idApplication: number, idUser: number, uniqueId: string): Observable<boolean> {
    const deviceToken = this.getDeviceTokenFromCache();
    if (!deviceToken) return of(false);
    this.addUserToRegisteredUsersOnDevice({ idUser, idApplication });
    const params = this.describeDevice(deviceToken, uniqueId, idUser, idApplication);
    return quietly(this.apiService.callApi(this.apiRoutes.unregisterDeviceUrl(), ApiMethod.POST, params)).pipe(
      map((result) => {
        const isUnregistered = this.isReply(result);
        if (isUnregistered) this.removeUserFromRegisteredUsersOnDevice(idUser);
        return isUnregistered;
      }),
    );
  }

  /** Removes the app's notifications from the system's list. */
  async clearDeliveredNotifications(): Promise<void> {
    if (this.isPushNotificationsPluginUnavailable()) return;
    if (await this.pushNotifications.hasPermission()) await this.pushNotifications.removeDelivered();
  }

  removeListeners(): void {
    if (!this.isPushNotificationsPluginUnavailable()) void this.pushNotifications.removeListeners();
  }

  /** Android shows each channel by name, and the member can switch it off. */
  async createChannels(): Promise<void> {
    if (DevicePlatform.name !== Platforms.ANDROID || this.isPushNotificationsPluginUnavailable()) return;
    if (Number.parseInt(await this.deviceInfo.getOsVersion()) < FIRST_ANDROID_WITH_CHANNELS) return;
    for (const id of Object.values(NotificationChannel)) {
      const { nameKey, module } = CHANNELS[id];
      if (module === undefined || ApplicationService.hasModule(module)) this.createChannel(id, nameKey);
    }
  }

  createChannel(id: NotificationChannel, nameKey: string): void {
    const name = this.translateService.instant(nameKey);
    void this.pushNotifications.createChannel({ id, name, importance: 4, vibration: true });
  }

  addUserToRegisteredUsersOnDevice(user: RegisteredUser): void {
    const users = this.getRegisteredUsersFromCache() ?? [];
    if (!users.some(({ idUser }) => idUser === user.idUser)) this.setRegisteredUsersOnDevice([...users, user]);
  }

  removeUserFromRegisteredUsersOnDevice(idUser: number): void {
    const users = this.getRegisteredUsersFromCache();
    if (!users) return;
    const others = users.filter((user) => user.idUser !== idUser);
    this.setRegisteredUsersOnDevice(others);
    // Nobody is left whom the push token could be needed for.
    if (!others.length && !this.accountsService.getStoredAccounts().length) {
      this.localStorageService.removeStorageData(StorageKey.REGISTERED_USERS_ON_DEVICE);
      this.localStorageService.removeStorageData(StorageKey.DEVICE_TOKEN);
    }
  }

  setRegisteredUsersOnDevice(users: RegisteredUser[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.REGISTERED_USERS_ON_DEVICE, users);
  }

  getRegisteredUsersFromCache(): RegisteredUser[] | undefined {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.REGISTERED_USERS_ON_DEVICE);
    return this.cacheBuilder.buildRegisteredUsersOnDevice(stored);
  }

  setDeviceToken(deviceToken: string): void {
    LocalStorageService.setStorageData(StorageKey.DEVICE_TOKEN, deviceToken);
  }

  getDeviceTokenFromCache(): string | null {
    return LocalStorageService.getStorageData(StorageKey.DEVICE_TOKEN);
  }

  registerErrorProcess(failure: string, idUser: number): void {
    if (idUser === UNREPORTED_USER) return;
    const error = Object.values(PushRegistrationError).find((text) => failure.includes(text));
    if (error === PushRegistrationError.TOO_MANY_REGISTRATIONS) {
      void this.dialogService.showErrorMessage(this.translateService.instant('too_much_apps_error'));
    }
    errorAgent.track(error ? REGISTRATION_ERROR_REPORTS[error] : failure);
  }

  private async sendDeviceToken(deviceToken: string, user: RegisteredUser, token?: string): Promise<void> {
    const uniqueId = await this.deviceInfo.getId();
    const openedFor = openedNotification.data.idUser;
    if (this.registerDeviceInProgress || (openedFor && openedFor !== user.idUser)) return;
    this.setDeviceToken(deviceToken);
    this.registerDeviceInProgress = true;
    // Whoever changes the account before the answer may be registered all the same.
    this.addUserToRegisteredUsersOnDevice(user);
    this.registerDevice(deviceToken, uniqueId, user.idUser, user.idApplication, token).subscribe({
      next: (isRegistered) => {
        this.registerDeviceInProgress = false;
        if (!isRegistered) this.reportFailedRegistration('error1', user.idUser);
      },
      error: () => {
        this.registerDeviceInProgress = false;
        this.reportFailedRegistration('error2', user.idUser);
      },
    });
  }

  private reportFailedRegistration(error: 'error1' | 'error2', idUser: number): void {
    if (idUser !== UNREPORTED_USER) errorAgent.track(`PushNotifications registerDevice ${error}`);
  }

  private describeDevice(deviceToken: string, uniqueId: string, idUser: number, idApplication: number) {
    return {
      id_application: idApplication,
      id_user: idUser,
      app_id: customization.appId,
      unique_id: uniqueId,
      id_device: deviceToken,
      platform: DevicePlatform.name,
    };
  }

  private isReply(result: ApiResult): boolean {
    if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) this.routingService.goToServerMaintenance();
    return result !== null && !ApiService.isMarker(result);
  }
}
