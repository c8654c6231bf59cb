import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** A plugin's event as a stream; the plugin's listener goes with the last unsubscription. */
export function fromListener<T>(listen: (notify: (event: T) => void) => Promise<PluginListenerHandle>): Observable<T> {
  return new Observable((subscriber) => {
    const listener = listen((event) => subscriber.next(event));
    listener.catch((failure) => subscriber.error(failure));
    return () => void listener.then((handle) => handle.remove()).catch(() => undefined);
  });
}
