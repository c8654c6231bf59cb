import { inject, Service, signal } from '@angular/core';
import { ToasterService } from '../feedback/toaster.service';
import { BarcodeScanner } from './barcode-scanner';

/** Makes the page transparent, so that the camera's picture behind the app can be seen. */
const SCANNING_CLASS = 'barcode-scanner-active';

const isScanning = signal(false);

/** Reads codes with the camera. */
@Service()
export class ScannerService {
  private readonly barcodeScanner = inject(BarcodeScanner);
  private readonly toasterService = inject(ToasterService);

  /** Resolves the current scan. */
  private finish: ((text: string) => void) | null = null;

  /** Pages show the scanner's overlay in place of their content while this is true. */
  static get scannerViewIsOpen(): boolean {
    return isScanning();
  }

  /** The empty text when nothing was read. */
  async scanSingleBarcode(): Promise<string> {
    if (!this.barcodeScanner.isAvailable()) {
      this.toasterService.showErrorMessage('notAvailable');
      return '';
    }
    if (this.finish) await this.stopScan();
    const answer = new Promise<string>((resolve) => (this.finish = resolve));
    isScanning.set(true);
    document.body.classList.add(SCANNING_CLASS);
    try {
      await this.barcodeScanner.start((text) => void this.stopScan(text));
      // Cancelled while the camera was still opening.
      if (!this.finish) await this.barcodeScanner.stop();
    } catch {
      this.toasterService.showErrorMessage();
      await this.stopScan();
    }
    return answer;
  }

  /** Reads the payload of a scanned token without verifying it: the server does that. */
  async startScanAndDecodeToken(): Promise<Record<string, unknown> | null> {
    const text = await this.scanSingleBarcode();
    if (!text) return null;
    try {
      return readPayload(text);
    } catch {
      this.toasterService.showErrorMessage('invalid_qr_code');
      return null;
    }
  }

  async stopScan(text = ''): Promise<void> {
    document.body.classList.remove(SCANNING_CLASS);
    isScanning.set(false);
    const finish = this.finish;
    this.finish = null;
    if (!finish) return;
    await this.barcodeScanner.stop().catch(() => undefined);
    finish(text);
  }
}

function readPayload(token: string): Record<string, unknown> {
  const base64 = token.split('.')[1].replaceAll('-', '+').replaceAll('_', '/');
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
  const payload: unknown = JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(bytes));
  if (typeof payload !== 'object' || payload === null) throw new TypeError('The payload is no object');
  return payload as Record<string, unknown>;
}
