import { ElementRef, inject } from '@angular/core';
import { RoutingService } from './routing.service';

/** Whether this page is the one on the screen: another one may have opened above it meanwhile. */
export function pageIsShown(): () => boolean {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let isShown = true;
  page.addEventListener('ionViewWillEnter', () => {
    isShown = true;
  });
  page.addEventListener('ionViewWillLeave', () => {
    isShown = false;
  });
  return () => isShown;
}

/** For a page that closes itself when it is done. */
export function goBackIfShown(): () => Promise<void> {
  const isShown = pageIsShown();
  const routingService = inject(RoutingService);
  return async () => {
    if (isShown()) await routingService.goToBackPage();
  };
}
