import { ResponseStatus } from './enumerations';

/** The last place went to somebody else meanwhile. */
export enum JoinFullError {
  API_COURSE_FULL_ERROR = 1,
  API_SESSION_FULL_ERROR = 2,
}

/**
 * What every use case answers. Its message is a finished text, not a key. An error without a message is no refusal: no answer came,
 * and the change may have been carried out. A refusal that the member has been told already has an empty one.
 */
export interface UseCaseResult {
  success: ResponseStatus;
  message?: string;
  joinSuccess?: JoinFullError;
  price?: number;
  /** The field that a refusal is about. */
  refusedField?: number | string;
  /** No answer came, and it was not done or nobody knows: it can be tried again. */
  isOpen?: boolean;
}

export const NO_ANSWER: UseCaseResult = { success: ResponseStatus.API_ERROR };

export const isNoAnswer = ({ message, success }: UseCaseResult): boolean =>
  success === ResponseStatus.API_ERROR && message === undefined;
