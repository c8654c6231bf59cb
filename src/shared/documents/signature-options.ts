export enum SignatureType {
  DRAW = 0,
  WRITE = 1,
}

export enum SignatureCanvasSize {
  NORMAL = 0,
  BIG = 1,
}
