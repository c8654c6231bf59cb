import { Service } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import { ModalController as MobileKitModalController } from '@ionic/angular/modal-controller';
import { openedOnce } from './opened-once';

/** Opens modals. Import it where one is opened, never in what the start needs. */
@Service()
export class ModalController extends MobileKitModalController {
  private readonly createOnce = openedOnce((options: ModalOptions) => super.create(options));

  override create(options: ModalOptions): Promise<HTMLIonModalElement> {
    return this.createOnce(options);
  }
}
