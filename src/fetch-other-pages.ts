import type { Router } from '@angular/router';
import { filter, firstValueFrom, map, startWith } from 'rxjs';
import { routes } from './app.routes';
import { RoutePath } from './core/navigation/route-path';

const FIRST_WAIT = 3000;
const STEP = 300;

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/**
 * Fetches the code of the other pages once the first one has had its time, one after another: a tap then finds its page at
 * once, also when the connection is lost. Who is not signed in yet needs none of them.
 */
export async function fetchOtherPages(router: Router): Promise<void> {
  const address = router.events.pipe(
    startWith(null),
    map(() => router.url),
  );
  const pagesWithoutMember: string[] = [RoutePath.ROOT, RoutePath.LOGIN];
  await firstValueFrom(address.pipe(filter((url) => !pagesWithoutMember.includes(url))));
  await wait(FIRST_WAIT);
  for (const { loadComponent } of routes) {
    await Promise.allSettled([loadComponent?.(), wait(STEP)]);
  }
}
