/*
 * Draws a QR code inside its own element and redraws it whenever the input changes.
 */
import { afterRenderEffect, Component, ElementRef, inject, input } from '@angular/core';
import { createQrImage } from './create-qr-image';

/**
 * Must agree with the width and height in the styles below.
 */
const SIZE = 160;

/** Draws its text as a code, anew when the text changes. */
@Component({
  selector: 'qr-code',
  template: '',
  styles: `
    :host {
      display: block;
      width: 160px;
      height: 160px;
    }
  `,
  host: { role: 'img' },
})
export class QrCodeComponent {
  readonly data = input.required<string>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Reading `data` in here makes the effect run again on a change; the old drawing is removed
    // first, since `append` adds a further one.
    afterRenderEffect(() => {
      element.replaceChildren();
      createQrImage(this.data(), SIZE).append(element);
    });
  }
}
