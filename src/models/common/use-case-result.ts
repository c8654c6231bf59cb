import { ResponseStatus } from './enumerations';

/** The last place went to somebody else meanwhile. */
export enum JoinFullError {
  API_COURSE_FULL_ERROR = 1,
  API_SESSION_FULL_ERROR = 2,
}

/** How a change ended. An error is a refusal with its message, unless `isTold` or `canRetry` says otherwise. */
export interface UseCaseResult {
  success: ResponseStatus;
  /** What the member has to read: a finished text, not a key. */
  message?: string;
  joinSuccess?: JoinFullError;
  price?: number;
  /** The server's code of a refusal. */
  code?: number | string;
  /** The field that a refusal is about. */
  refusedField?: number | string;
  /** The member has read already why it was not done, or that nobody knows. */
  isTold?: boolean;
  /** No answer came, and a look has shown that it was not done, or nobody knows. It can be tried again. */
  canRetry?: boolean;
  isUnanswered?: false;
}

/**
 * What a request gives that changes something. Unanswered it may have been carried out all the same: `ChangeService` looks how it
 * ended and makes a `UseCaseResult` of it, which the member can be told.
 */
export type Sent<Result extends UseCaseResult = UseCaseResult> = Result | (Omit<Result, 'isUnanswered'> & { isUnanswered: true });

export const DONE: UseCaseResult = { success: ResponseStatus.SUCCESS };
export const TOLD: UseCaseResult = { success: ResponseStatus.API_ERROR, isTold: true };
export const NOT_DONE: UseCaseResult = { success: ResponseStatus.API_ERROR, canRetry: true };
export const NO_ANSWER = { success: ResponseStatus.API_ERROR, isUnanswered: true } as const;
