import { ErrorHandler, Injectable } from '@angular/core';
import { isMissingCode } from '../loading/missing-code';
import { errorAgent } from './error-agent';

/**
 * Angular catches errors in templates and event handlers: without this they would not be reported. Missing code goes on to
 * `offerReload`, and before the first page to `index.html`.
 */
@Injectable()
export class MonitoredErrorHandler extends ErrorHandler {
  override handleError(failure: unknown): void {
    if (isMissingCode(failure)) {
      void Promise.reject(failure);
      return;
    }
    super.handleError(failure);
    errorAgent.track(failure);
  }
}
