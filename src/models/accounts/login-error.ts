/** What a sign-in step leaves to do. */
export enum LoginError {
  NO_ERROR = 0,
  TRY_TO_LOGIN_WITH_OTHER_ACCOUNT = 1,
  GO_TO_SELECT_SOCIAL_CENTER = 2,
  STANDARD_LOGOUT = 3,
  SERVER_IN_MAINTENANCE = 4,
}

export interface LoginResult {
  success: boolean;
  error: LoginError;
  /** No answer came: the account may well be right. */
  isUnanswered?: boolean;
}
