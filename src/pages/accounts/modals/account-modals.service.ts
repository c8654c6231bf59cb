import { inject, Service, type Type } from '@angular/core';
import { ModalController } from '@app/core/overlays/modal-controller';

/** Opens the modals with which a member gets into an account; nobody waits for their end. */
@Service()
export class AccountModalsService {
  private readonly modalController = inject(ModalController);

  async openAddAccountModal(): Promise<void> {
    const { AddAccountModal } = await import('./add-account.modal');
    await this.open(AddAccountModal, 'addAccount');
  }

  async openLostPasswordModal(): Promise<void> {
    const { LostPasswordModal } = await import('./lost-password.modal');
    await this.open(LostPasswordModal, 'lostPassword');
  }

  private async open(component: Type<unknown>, titleKey: string): Promise<void> {
    const modal = await this.modalController.create({ component, titleKey });
    await modal.present();
  }
}
