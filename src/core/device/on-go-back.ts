import { ElementRef, inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { BackButtonService } from './back-button.service';

/** While the page is in front, the hardware back button, and on iOS a swipe from the left edge, do what its own arrow does. */
export function onGoBack(goBack: () => unknown): void {
  const backButtonService = inject(BackButtonService);
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const routerOutlet = inject(IonRouterOutlet, { optional: true });
  if (!routerOutlet) return;
  page.addEventListener('ionViewDidEnter', () => backButtonService.loadGoBackEvent(page, () => void goBack(), routerOutlet));
  page.addEventListener('ionViewWillLeave', () => backButtonService.destroyGoBackSubscriptions());
}
