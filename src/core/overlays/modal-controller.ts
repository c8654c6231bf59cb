import { inject, Service } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import { ModalController as MobileKitModalController } from '@ionic/angular/modal-controller';
import { TranslateService } from '@ngx-translate/core';
import { openedOnce } from './opened-once';

/** Translation key of the modal's name for screen readers. */
export interface NamedModalOptions extends ModalOptions {
  titleKey: string;
}

/** Opens modals. Do not import it in code that the start of the app needs. */
@Service()
export class ModalController extends MobileKitModalController {
  private readonly translateService = inject(TranslateService);
  private readonly createOnce = openedOnce((options: ModalOptions) => super.create(options));

  override create({ titleKey, ...options }: NamedModalOptions): Promise<HTMLIonModalElement> {
    const htmlAttributes = { 'aria-label': titleKey && this.translateService.instant(titleKey) };
    return this.createOnce({ ...options, htmlAttributes });
  }
}
