import { HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { Reply } from '@app/models/common/reply';
import { environment } from '@app/environments/environment';
import { TimeoutError } from 'rxjs';
import { ToastColor, ToasterService } from '../feedback/toaster.service';
import { ApiErrorCode, ApiStatusCode, SilentEndpoint } from './api.enumerations';

/** The member must first do what the error text says. */
export const ACTION_NEEDED_ERROR = 7014;

const PASSED_STATUSES: readonly unknown[] = [
  ApiStatusCode.OK,
  ApiStatusCode.BAD_REQUEST,
  ApiStatusCode.EXPIRED_TOKEN,
  ApiStatusCode.INVALID_TOKEN,
  ApiStatusCode.SERVER_IN_MAINTENANCE,
];
const SESSION_STATUSES: readonly number[] = [
  ApiStatusCode.EXPIRED_TOKEN,
  ApiStatusCode.INVALID_TOKEN,
  ApiStatusCode.SERVER_IN_MAINTENANCE,
];
const PASSED_ERRORS: readonly number[] = [
  ApiErrorCode.PICTURE_NOT_UPLOADED_TO_DASGATE,
  ApiErrorCode.PICTURE_NOT_VALID,
  ApiErrorCode.CANNOT_REFUND_ACTIVITY_TRANSACTION,
];

/** Decides which failed requests return their reply to the caller and which show an error toast. */
@Service()
export class ErrorHandleService {
  private readonly toasterService = inject(ToasterService);

  /** A quiet caller takes the warning for a refusal; null would say that the change may have been carried out. */
  manageApiStatusError(reply: Reply, isCallerQuiet = false): Reply | null {
    if (reply['error'] === ACTION_NEEDED_ERROR) {
      this.toasterService.showMessageWithButton(`error.${ACTION_NEEDED_ERROR}`, 'okay', ToastColor.WARNING);
      return isCallerQuiet ? reply : null;
    }
    if ('status' in reply && !PASSED_STATUSES.includes(reply['status'])) {
      if (!isCallerQuiet) this.toasterService.showErrorMessage();
      return null;
    }
    return reply;
  }

  manageUnexpectedError(failure: unknown, url: string, isCallerQuiet = false): Reply | null {
    const path = url.startsWith(environment.apiUrl) ? url.slice(environment.apiUrl.length) : url;
    if (Object.values<string>(SilentEndpoint).includes(path)) return null;
    const { status, error } = failure instanceof HttpErrorResponse ? failure : { status: 0, error: null };
    const isRefusal = status === ApiStatusCode.BAD_REQUEST || status === ApiStatusCode.FORBIDDEN;
    if (isRefusal && PASSED_ERRORS.includes(Number(error?.error))) return error;
    if (SESSION_STATUSES.includes(status)) return { status, data: {} };
    if (!isCallerQuiet) this.toasterService.showErrorMessage(failure instanceof TimeoutError ? 'takes_long' : '');
    return null;
  }
}
