import { inject, Service } from '@angular/core';
import type { PopoverOptions } from '@ionic/angular';
import { PopoverController as MobileKitPopoverController } from '@ionic/angular/popover-controller';
import { TranslateService } from '@ngx-translate/core';
import { openedOnce } from './opened-once';

const VIEWPORT_MARGIN = 12;

/** Translation key of the popover's name for screen readers. */
export interface NamedPopoverOptions extends PopoverOptions {
  titleKey: string;
}

/** Opens popovers. Do not import it in code that the start of the app needs. */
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
 * Ionic positions a popover once, by its initial size, and squeezes a long one into the room below the tapped element.
 * This moves it up instead, also when its content is loaded later.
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
