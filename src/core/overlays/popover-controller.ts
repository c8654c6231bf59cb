import { inject, Service } from '@angular/core';
import type { PopoverOptions } from '@ionic/angular';
import { PopoverController as MobileKitPopoverController } from '@ionic/angular/popover-controller';
import { TranslateService } from '@ngx-translate/core';
import { openedOnce } from './opened-once';

const VIEWPORT_MARGIN = 12;

/** The text of the title key names the popover to screen readers. */
export interface NamedPopoverOptions extends PopoverOptions {
  titleKey: string;
}

/** Opens popovers. Import it where one is opened, never in what the start needs. */
@Service()
export class PopoverController extends MobileKitPopoverController {
  private readonly translateService = inject(TranslateService);
  private readonly createOnce = openedOnce(async (options: PopoverOptions) => keepOnScreen(await super.create(options)));

  override create({ titleKey, ...options }: NamedPopoverOptions): Promise<HTMLIonPopoverElement> {
    const htmlAttributes = { role: 'dialog', 'aria-label': this.translateService.instant(titleKey) };
    return this.createOnce({ ...options, htmlAttributes });
  }
}

/**
 * The kit places a popover once, by the size it opens with, and squeezes one that is long into the room below the tapped
 * element. This one moves up instead, also when its content arrives later.
 */
function keepOnScreen(popover: HTMLIonPopoverElement): HTMLIonPopoverElement {
  const content = popover.shadowRoot!.querySelector<HTMLElement>('[part=content]')!;
  new ResizeObserver(() => {
    const room = popover.clientHeight - VIEWPORT_MARGIN;
    const lowestTop = Math.max(room - content.scrollHeight, VIEWPORT_MARGIN);
    if (content.offsetTop > lowestTop) content.style.top = `${lowestTop}px`;
  }).observe(content);
  return popover;
}
