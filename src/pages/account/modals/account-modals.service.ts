import { inject, Service, type Type } from '@angular/core';
import { ModalController } from '@app/core/overlays/modal-controller';
import { TranslateService } from '@ngx-translate/core';

/** Opens the modals with which a member gets into an account; nobody waits for their end. */
@Service()
export class AccountModalsService {
  private readonly modalController = inject(ModalController);
  private readonly translateService = inject(TranslateService);

  async openAddAccountModal(): Promise<void> {
    const { AddAccountModal } = await import('./add-account.modal');
    await this.open(AddAccountModal, 'addAccount');
  }

  async openLostPasswordModal(): Promise<void> {
    const { LostPasswordModal } = await import('./lost-password.modal');
    await this.open(LostPasswordModal, 'lostPassword');
  }

  private async open(component: Type<unknown>, titleKey: string): Promise<void> {
    const htmlAttributes = { 'aria-label': this.translateService.instant(titleKey) };
    const modal = await this.modalController.create({ component, htmlAttributes });
    await modal.present();
  }
}
