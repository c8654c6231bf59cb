import { BarcodeScanner } from '../barcode-scanner';

export class CapacitorBarcodeScanner extends BarcodeScanner {
  isAvailable(): boolean {
    return true;
  }

  async start(onCode: (text: string) => void): Promise<void> {
    const { BarcodeScanner: scanner } = await import('@capacitor-mlkit/barcode-scanning');
    const { camera } = await scanner.requestPermissions();
    if (camera !== 'granted' && camera !== 'limited') throw new Error('The camera is refused');
    await scanner.addListener('barcodesScanned', ({ barcodes }) => {
      if (barcodes.length) onCode(barcodes[0].displayValue);
    });
    await scanner.startScan();
  }

  async stop(): Promise<void> {
    const { BarcodeScanner: scanner } = await import('@capacitor-mlkit/barcode-scanning');
    await scanner.removeAllListeners();
    await scanner.stopScan();
  }
}
