import { ErrorHandler, Injectable } from '@angular/core';
import { errorAgent } from './error-agent';

/** The framework catches what fails in templates and event handlers, so that the error monitor would never hear of it. */
@Injectable()
export class MonitoredErrorHandler extends ErrorHandler {
  override handleError(failure: unknown): void {
    super.handleError(failure);
    errorAgent.track(failure);
  }
}
