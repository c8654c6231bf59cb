import type { ResponseStatus } from '@app/models/common/enumerations';

/** The last place went to somebody else meanwhile. */
export enum JoinFullError {
  API_COURSE_FULL_ERROR = 1,
  API_SESSION_FULL_ERROR = 2,
}

/** What every use case answers. Its message is a finished text, not a key. */
export interface UseCaseResult {
  success: ResponseStatus;
  message?: string;
  joinSuccess?: JoinFullError;
  price?: number;
}
