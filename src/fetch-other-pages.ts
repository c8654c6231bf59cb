import type { Injector } from '@angular/core';
import { Router } from '@angular/router';
import { filter, firstValueFrom, startWith } from 'rxjs';
import { routes } from './app.routes';
import { whenIdle } from './core/loading/when-idle';
import { SessionRecords } from './core/session/session-records.service';

const FIRST_WAIT = 3000;

/**
 * Fetches the code of the other pages once the first one has had its time, one after another while the browser is idle: a
 * tap then finds its page at once, also when the connection is lost. Who is not signed in yet needs none of them.
 */
export async function fetchOtherPages(injector: Injector): Promise<void> {
  const { member } = injector.get(SessionRecords);
  await firstValueFrom(
    injector.get(Router).events.pipe(
      startWith(null),
      filter(() => member() !== null),
    ),
  );
  await new Promise((resolve) => setTimeout(resolve, FIRST_WAIT));
  for (const { loadComponent } of routes) {
    await whenIdle();
    await Promise.allSettled([loadComponent?.()]);
  }
}
