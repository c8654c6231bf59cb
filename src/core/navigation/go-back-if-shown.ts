import { inject } from '@angular/core';
import { pageIsShown } from './page-is-shown';
import { RoutingService } from './routing.service';

/** For a page that closes itself when it is done. */
export function goBackIfShown(): () => Promise<void> {
  const isShown = pageIsShown();
  const routingService = inject(RoutingService);
  return async () => {
    if (isShown()) await routingService.goToBackPage();
  };
}
