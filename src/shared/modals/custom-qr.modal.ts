import { afterNextRender, Component, type ElementRef, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import QRCodeStyling from 'qr-code-styling';
import { ModalHeaderComponent } from '../components/headers/modal-header.component';
import { onCloseRequest } from './on-close-request';

/** A QR code for a reader at the centre. */
@Component({
  selector: 'custom-qr',
  imports: [IonContent, ModalHeaderComponent],
  template: `
    <modal-header [closingValue]="false" />
    <ion-content>
      <div class="code">
        <div #holder role="img" aria-label="QR"></div>
        <p>{{ text() }}</p>
      </div>
    </ion-content>
  `,
  styleUrl: './custom-qr.modal.css',
})
export class CustomQrComponent {
  readonly dataToEncrypt = input('');
  readonly text = input('');

  private readonly holder = viewChild.required<ElementRef<HTMLElement>>('holder');

  constructor() {
    const modalElement = inject(IonModalToken);
    onCloseRequest(() => void modalElement.dismiss(false));
    afterNextRender(() => this.drawCode());
  }

  private drawCode(): void {
    const code = new QRCodeStyling({
      type: 'svg',
      width: 300,
      height: 300,
      data: this.dataToEncrypt(),
      qrOptions: { typeNumber: 0, mode: 'Byte', errorCorrectionLevel: 'Q' },
      dotsOptions: { color: '#000000', type: 'rounded' },
      backgroundOptions: { color: 'transparent' },
      cornersSquareOptions: { color: '#000000', type: 'extra-rounded' },
      cornersDotOptions: { color: '#000000', type: 'dot' },
    });
    code.append(this.holder().nativeElement);
  }
}
