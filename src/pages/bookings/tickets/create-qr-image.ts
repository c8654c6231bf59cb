/*
 * Keeps one set of QR options for both the screen and the PDF, so their codes look alike; type
 * number 0 lets the library pick the smallest version that holds the data.
 */
import QRCodeStyling from 'qr-code-styling';

/** A code as the centre's readers expect it. */
export function createQrImage(data: string, size: number, margin = 0): QRCodeStyling {
  return new QRCodeStyling({
    type: 'canvas',
    width: size,
    height: size,
    margin,
    data,
    qrOptions: { typeNumber: 0, mode: 'Byte', errorCorrectionLevel: 'Q' },
    dotsOptions: { color: '#000000', type: 'square' },
    backgroundOptions: { color: '#ffffff' },
    cornersSquareOptions: { color: '#000000', type: 'square' },
    cornersDotOptions: { color: '#000000', type: 'square' },
  });
}
