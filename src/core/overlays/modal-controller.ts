import { Service } from '@angular/core';
import { ModalController as MobileKitModalController } from '@ionic/angular/modal-controller';

/** Opens modals. Import it where one is opened, never in what the start needs. */
@Service()
export class ModalController extends MobileKitModalController {}
