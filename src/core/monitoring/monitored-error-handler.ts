import { ErrorHandler, Injectable } from '@angular/core';
import { errorAgent } from './error-agent';

/** Angular catches errors in templates and event handlers: without this they would not be reported. */
@Injectable()
export class MonitoredErrorHandler extends ErrorHandler {
  override handleError(failure: unknown): void {
    super.handleError(failure);
    errorAgent.track(failure);
  }
}
