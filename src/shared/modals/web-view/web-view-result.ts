import type { ResponseStatus } from '@app/models/common/enumerations';
import { Subject } from 'rxjs';

/** What the web view closes with: SUCCESS and the page's message, or PROCESS_CANCELLED and nothing. */
export interface WebViewResult {
  success: ResponseStatus;
  data: Record<string, unknown>;
}

export interface BrightnessRequest {
  changeBrightness: boolean;
  /** What the screen goes back to, from 0 to 1. */
  currentBrightness: number;
}

/** In seconds. */
export interface WebViewCountdown {
  /** What is left to pay. */
  countdown: number;
  /** The whole time allowed. */
  maxSeconds: number;
}

/** The seconds left of each web view that closes: 0 when its time ran out, not-a-number when it had no countdown. */
export const countdownValueSubject = new Subject<number>();
