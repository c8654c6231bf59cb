import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** Converts a plugin listener to an observable. Unsubscribing removes the listener. */
export function fromListener<T>(listen: (notify: (event: T) => void) => Promise<PluginListenerHandle>): Observable<T> {
  return new Observable((subscriber) => {
    const listener = listen((event) => subscriber.next(event));
    listener.catch((failure) => subscriber.error(failure));
    return () => void listener.then((handle) => handle.remove()).catch(() => undefined);
  });
}
