import { inject, Service } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ChangeService } from '@app/core/loading/change.service';
import { recordChange } from '@app/core/loading/changes';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { PhotoService } from '@app/services/users/photo.service';
import { UsersService } from '@app/services/users/users.service';

/** Lets the member choose a new photo of themselves. The member's record shows it then. */
@Service()
export class ChangeAvatarCase {
  private readonly changeService = inject(ChangeService);
  private readonly loaderService = inject(LoaderService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly photoService = inject(PhotoService);
  private readonly toasterService = inject(ToasterService);
  private readonly usersService = inject(UsersService);

  async execute(): Promise<void> {
    const session = sessionIdentity.current;
    const photo = await this.photoService.getFromGalleryOrTakeNewPhoto();
    if (photo === null || session !== sessionIdentity.current) return;
    if (!photo) {
      this.toasterService.showErrorMessage();
      return;
    }
    const { avatar } = this.loggedSessionService.getMyDetails();
    await whileLoading(this.loaderService, async () => {
      const result = await recordChange(() => this.usersService.changeMyAvatar(photo));
      if (!result.isUnanswered && !this.changeService.tell(result)) return;
      await this.loggedSessionService.reloadUserDetailsData();
      if (!result.isUnanswered || session !== sessionIdentity.current) return;
      // A new photo may have the old address.
      if (this.loggedSessionService.getMyDetails().avatar === avatar) this.toasterService.showInfoMessage('repeat_is_safe');
    });
  }
}
