/** The refusals of a reader that the member can do something about. */
export enum ReaderErrorCode {
  QR_EXPIRED = -23,
  SIGN_DOCUMENTS_PENDING = -25,
}
