/** Why an account was not deleted; any other value is an error code of the server. */
export enum DeleteAccountError {
  NO_ERROR = 0,
  UNKNOWN_ERROR = 1,
}
