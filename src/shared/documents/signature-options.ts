export type SignatureType = 'draw' | 'write';

export type SignatureCanvasSize = 'normal' | 'big';
