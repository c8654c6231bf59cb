import { Component, DestroyRef, inject, input, SecurityContext, signal } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { NodeService } from '@app/services/access-control/node.service';
import { UsersService } from '@app/services/users/users.service';
import { CustomSpinnerComponent } from '@app/shared/components/controls/custom-spinner.component';
import { BasicWebViewModal } from '@app/shared/modals/web-view/basic-web-view.modal';
import type { BrightnessRequest } from '@app/shared/modals/web-view/web-view-result';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { firstValueFrom } from 'rxjs';

/** The member's QR code. While it is shown, the app hears what the centre's readers say to it. */
@Component({
  selector: 'user-qr-modal',
  imports: [BasicWebViewModal, CustomSpinnerComponent],
  template: `
    <basic-web-view-modal titleKey="my_qr_code" [brightness]="brightness()" [webViewUrl]="cardUrl()">
      @if (!cardUrl()) {
        <custom-spinner />
      }
    </basic-web-view-modal>
  `,
})
export class UserQrModal {
  readonly brightness = input<BrightnessRequest>({ changeBrightness: false, currentBrightness: 1 });

  private readonly modalElement = inject(IonModalToken);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly usersService = inject(UsersService);

  protected readonly cardUrl = signal<SafeResourceUrl | null>(null);

  constructor() {
    const nodeService = inject(NodeService);
    const connecting = nodeService.connectToSocketAndAddListeners(this.modalElement).catch(() => null);
    // A connection that stands only after the member has gone must not stay open.
    inject(DestroyRef).onDestroy(() => void connecting.then((socket) => nodeService.disconnectFromSocket(socket)));
    void this.showCard();
  }

  /** At the door nobody waits for the readers' server: the code works without it. */
  private async showCard(): Promise<void> {
    const url = await firstValueFrom(this.usersService.getMyVirtualCard());
    if (!url) {
      await this.modalElement.dismiss();
      return;
    }
    const address = this.sanitizer.sanitize(SecurityContext.URL, url)!;
    this.cardUrl.set(this.sanitizer.bypassSecurityTrustResourceUrl(address));
  }
}
