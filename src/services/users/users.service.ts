import { inject, Injector, Service } from '@angular/core';
import { ApiMethod, REGISTRATION_TYPE } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { DeviceScreen } from '@app/core/device/device-screen';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { type AppAccessStatus, AppAccessStatusStore } from '@app/core/session/app-access-status.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import type { Sent } from '@app/models/common/use-case-result';
import type { CustomField } from '@app/models/forms/custom-field';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import type { FoundUser } from '@app/models/users/found-user';
import type { UserProfileItems } from '@app/models/users/user-profile-items';
import { UserProfileItemsBuilder } from '@app/models/users/user-profile-items.builder';
import type { FieldValue } from '@app/shared/forms/custom-form-options';
import type { BrightnessRequest } from '@app/shared/modals/web-view/web-view-result';
import { ModalController } from '@app/core/overlays/modal-controller';
import { TranslateService } from '@ngx-translate/core';
import { defer, map, type Observable } from 'rxjs';
import { UserFieldsBuilder } from './user-fields.builder';

const EDIT_PLATFORM = 3;

/** The signed-in member's own data, and what members may know of each other. */
@Service()
export class UsersService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly appAccessStatusStore = inject(AppAccessStatusStore);
  private readonly authService = inject(AuthService);
  private readonly deviceScreen = inject(DeviceScreen);
  private readonly injector = inject(Injector);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);
  private readonly userFieldsBuilder = inject(UserFieldsBuilder);
  private readonly utilitiesService = inject(UtilitiesService);

  getMyItemsInfo(): Observable<UserProfileItems | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getUserProfileItemsInfoUrl(), asAuthor)
      .pipe(map(withData((data) => new UserProfileItemsBuilder().buildUserProfileItems(data))));
  }

  /** The photo as base64 text. */
  changeMyAvatar(avatar: string): Promise<Sent> {
    return this.authService.send(this.apiRoutes.saveUserAvatarUrl(), (ids) => ({ ...asAuthor(ids), avatar }));
  }

  /** The photo by which the centre's doors know the member, as a data URL. */
  changeMyPicture(picture: string): Promise<Sent> {
    return this.authService.send(this.apiRoutes.saveUserPictureUrl(), (ids) => ({ ...asAuthor(ids), picture }));
  }

  /** The address of the page with the member's QR code. */
  getMyVirtualCard(): Observable<string | null> {
    const params = { show_performance_tips: !this.utilitiesService.isIosPlatform() };
    return this.authService
      .callAsMember(this.apiRoutes.getVirtualCardUrl(), params)
      .pipe(map((reply) => replyData(reply)?.['url'] || null));
  }

  /** Others than the member. Null without an answer. */
  findUsers(filterText: string): Observable<FoundUser[] | null> {
    return defer(() => {
      const { idApplication, idUser } = this.loggedSessionService.getMyIds();
      const params = { id_application: idApplication, action_by: idUser, filter_text: filterText };
      return this.authService.callApiTokenized(this.apiRoutes.findUsersUrl(), ApiMethod.POST, params).pipe(
        map((reply) => {
          const data = replyData(reply);
          return (
            data &&
            readList(data['users'])
              .map(buildFoundUser)
              .filter((user) => user.idUser !== idUser)
          );
        }),
      );
    });
  }

  getUser(idUser: number): Observable<FoundUser | null> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_user: idUser });
    return withLoader(this.loaderService, this.authService.callAsMember(this.apiRoutes.getUserUrl(), params)).pipe(
      map((reply) => {
        const user = replyData(reply)?.['user'];
        return user ? buildFoundUser(user) : null;
      }),
    );
  }

  /** What the centre requires and the member has not told; false when nobody knows. */
  getRequiredFields(idApplication: number, idUser: number): Observable<CustomField[] | false> {
    const params = { id_application: idApplication, id_user: idUser };
    const request = this.authService.callApiTokenized(this.apiRoutes.getRequiredFieldsUrl(), ApiMethod.POST, params);
    return withLoader(this.loaderService, request).pipe(
      map((reply) => {
        const data = replyData(reply);
        return data ? new CustomFormBuilder().createRequiredFields(data['user_empty_required_fields']) : false;
      }),
    );
  }

  getSignupFields(idApplication: number): Observable<CustomField[] | null> {
    const params = { id_application: idApplication, registration_type: REGISTRATION_TYPE };
    return this.authService
      .callApi(this.apiRoutes.getSignupFieldsUrl(), ApiMethod.POST, params)
      .pipe(map((reply) => this.readFields(reply)));
  }

  getEditableFields(): Observable<CustomField[] | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getEditableFieldsUrl(), { registration_type: REGISTRATION_TYPE })
      .pipe(map((reply) => this.readFields(reply)));
  }

  /** Null without an answer: saving a form without its values would delete them. */
  getMyFieldValues(idFields: readonly number[] = []): Observable<FieldValue[] | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getUserUrl(), (ids) => ({ ...asAuthor(ids), 'fields[]': idFields }))
      .pipe(map(withData((data) => this.userFieldsBuilder.buildUserFieldValues(data['user']?.fields))));
  }

  /** Saves the values of a form, keyed "fields[5]". */
  editUser(values: ApiParams): Promise<Sent> {
    const params = { registration_type: REGISTRATION_TYPE, platform: EDIT_PLATFORM, ...values };
    return this.authService.send(this.apiRoutes.editUserUrl(), params, {
      errors: (code) => this.utilitiesService.getFormErrors(code),
      values: () => ({ application_name: ApplicationService.getCenterName() }),
      read: () => ({
        success: ResponseStatus.SUCCESS,
        message: this.translateService.instant('success.forms.userDataSaved'),
      }),
    });
  }

  getPrivacyWarningShown(): boolean | undefined {
    return this.localStorageService.getParsedStorageData<boolean>(StorageKey.PRIVACY_WARNING_SHOWN);
  }

  setPrivacyWarningShown(value: boolean): void {
    this.localStorageService.setStringifyStorageData(StorageKey.PRIVACY_WARNING_SHOWN, value);
  }

  getAppAccessStatus(): AppAccessStatus | null {
    return this.appAccessStatusStore.getAppAccessStatus();
  }

  setAppAccessStatus(status: AppAccessStatus | null): void {
    this.appAccessStatusStore.setAppAccessStatus(status);
  }

  /** Shows the member's QR code, on a device with the screen at its brightest. Ends when it is closed. */
  async openUserQRModal(): Promise<void> {
    const [{ UserQrModal }, brightness] = await Promise.all([
      import('@app/pages/accounts/modals/user-qr.modal'),
      this.readBrightness(),
    ]);
    const componentProps = brightness ? { brightness } : {};
    const modal = await this.injector
      .get(ModalController)
      .create({ component: UserQrModal, componentProps, titleKey: 'my_qr_code' });
    await modal.present();
    await modal.onDidDismiss();
  }

  private async readBrightness(): Promise<BrightnessRequest | null> {
    if (UtilitiesService.isWebPlatform()) return null;
    try {
      return { changeBrightness: true, currentBrightness: await this.deviceScreen.getBrightness() };
    } catch {
      return null;
    }
  }

  private readFields(reply: Reply | null): CustomField[] | null {
    const data = replyData(reply);
    return data && this.userFieldsBuilder.buildFields(data['fields']);
  }
}

function buildFoundUser(user: Reply): FoundUser {
  return {
    idUser: readNumber(user['id_user']),
    avatar: readText(user['avatar']),
    fullName: readText(user['full_name']),
    userType: readNumber(user['id_type_of_user']),
    username: readText(user['username']),
    canBeAdded: readFlag(user['privacy_settings']?.receive_messages),
  };
}
