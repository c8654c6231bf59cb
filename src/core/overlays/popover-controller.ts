import { Service } from '@angular/core';
import type { PopoverOptions } from '@ionic/angular';
import { PopoverController as MobileKitPopoverController } from '@ionic/angular/popover-controller';
import { openedOnce } from './opened-once';

/** Opens popovers. Import it where one is opened, never in what the start needs. */
@Service()
export class PopoverController extends MobileKitPopoverController {
  private readonly createOnce = openedOnce((options: PopoverOptions) => super.create(options));

  override create(options: PopoverOptions): Promise<HTMLIonPopoverElement> {
    return this.createOnce(options);
  }
}
