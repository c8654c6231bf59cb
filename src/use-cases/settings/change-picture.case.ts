import { inject, Service } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { recordChange } from '@app/core/loading/changes';
import { ModalController } from '@app/core/overlays/modal-controller';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { ResponseStatus } from '@app/models/common/enumerations';
import { PhotoService } from '@app/services/users/photo.service';
import { UsersService } from '@app/services/users/users.service';

/** Gives the centre's doors a photo by which they know the member. */
@Service()
export class ChangePictureCase {
  private readonly loaderService = inject(LoaderService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalController = inject(ModalController);
  private readonly photoService = inject(PhotoService);
  private readonly toasterService = inject(ToasterService);
  private readonly usersService = inject(UsersService);

  /** Until a photo is taken or the member has no other to try. */
  async execute(): Promise<void> {
    const session = sessionIdentity.current;
    let isTriedAgain = true;
    while (isTriedAgain) {
      const picture = await this.photoService.getFromGalleryOrTakeNewPhoto('data_url');
      if (picture === null || session !== sessionIdentity.current) return;
      if (!picture) {
        this.toasterService.showErrorMessage();
        return;
      }
      isTriedAgain = !(await this.upload(picture)) && (await this.showRefusal());
    }
  }

  /** False only when the server refuses it. */
  private async upload(picture: string): Promise<boolean> {
    const before = this.loggedSessionService.getMyDetails().picture;
    const { isTold, isUnanswered, success } = await whileLoading(this.loaderService, async () => {
      const result = await recordChange(() => this.usersService.changeMyPicture(picture));
      if (result.isUnanswered || result.success === ResponseStatus.SUCCESS)
        await this.loggedSessionService.reloadUserDetailsData();
      return result;
    });
    const isTaken = success === ResponseStatus.SUCCESS || this.loggedSessionService.getMyDetails(true).picture !== before;
    // A new photo may have the old address.
    if (isUnanswered && !isTaken) this.toasterService.showInfoMessage('repeat_is_safe');
    if (!isTaken) return Boolean(isUnanswered || isTold);
    const { DasgateSuccessModal } = await import('@app/shared/modals/notices/dasgate-success.modal');
    const modal = await this.modalController.create({ component: DasgateSuccessModal, titleKey: 'great' });
    await modal.present();
    await modal.onDidDismiss();
    return true;
  }

  private async showRefusal(): Promise<boolean> {
    const { DasgateErrorModal } = await import('@app/shared/modals/notices/dasgate-error.modal');
    const modal = await this.modalController.create({ component: DasgateErrorModal, titleKey: 'something_went_wrong' });
    await modal.present();
    return (await modal.onDidDismiss<boolean>()).data === true;
  }
}
