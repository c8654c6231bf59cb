import { defer, finalize, type Observable } from 'rxjs';
import type { LoaderService } from './loader.service';

/** Covers the page from the moment the request is sent until it ends, however it ends. */
export function withLoader<T>(loaderService: LoaderService, request: Observable<T>): Observable<T> {
  return defer(() => {
    loaderService.incrementCounter();
    return request.pipe(finalize(() => loaderService.decrementCounter()));
  });
}
