import { Service } from '@angular/core';
import { PopoverController as MobileKitPopoverController } from '@ionic/angular/popover-controller';

/** Opens popovers. Import it where one is opened, never in what the start needs. */
@Service()
export class PopoverController extends MobileKitPopoverController {}
