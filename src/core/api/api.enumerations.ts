export enum ApiMethod {
  POST = 0,
  PUT = 1,
  GET = 2,
  DELETE = 3,
}

/** Returned in place of a reply. */
export enum ApiResultMarker {
  INVALID_TOKEN = 'tokenError',
  SERVER_IN_MAINTENANCE = 'serverInMaintenance',
}

export enum ApiStatusCode {
  OK = 200,
  BAD_REQUEST = 400,
  FORBIDDEN = 403,
  NOT_FOUND = 404,
  EXPIRED_TOKEN = 450,
  INVALID_TOKEN = 451,
  SERVER_IN_MAINTENANCE = 503,
}

/** Error codes of failed requests whose reply is still returned to the caller. */
export enum ApiErrorCode {
  PICTURE_NOT_UPLOADED_TO_DASGATE = 6013,
  PICTURE_NOT_VALID = 6014,
  CANNOT_REFUND_ACTIVITY_TRANSACTION = 16003,
}

/** Endpoints whose network errors show no toast. */
export enum SilentEndpoint {
  CHECK_DISCOUNT_CODE = 'application/checkDiscountCode.php',
}

export const TRANSLATIONS_PLATFORM = 1;
export const REGISTRATION_TYPE = 2;
export const BOOKED_ON = 3;
export const PAYMENT_PLATFORM = 'ionic';
