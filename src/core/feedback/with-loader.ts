import { defer, finalize, type Observable } from 'rxjs';
import type { LoaderService } from './loader.service';

/** Shows the loading overlay from the subscription until the request completes, fails or is cancelled. */
export function withLoader<T>(loaderService: LoaderService, request: Observable<T>): Observable<T> {
  return defer(() => {
    loaderService.incrementCounter();
    return request.pipe(finalize(() => loaderService.decrementCounter()));
  });
}

/** The same for code that waits for a promise. */
export async function whileLoading<T>(loaderService: LoaderService, run: () => Promise<T>): Promise<T> {
  loaderService.incrementCounter();
  try {
    return await run();
  } finally {
    loaderService.decrementCounter();
  }
}
