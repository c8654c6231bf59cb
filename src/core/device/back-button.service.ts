import { inject, Service } from '@angular/core';
import { Platforms } from '@app/models/common/enumerations';
import type { IonRouterOutlet } from '@ionic/angular';
import { GestureController } from '@ionic/angular/gesture-controller';
import { Subject, Subscription } from 'rxjs';
import { DeviceApp } from './device-app';
import { DevicePlatform } from './device-platform';

/** Above the app's exit, below overlays. */
const PAGE_PRIORITY = 10;

const EDGE = 40;
const WAY_TO_GO_BACK = 150;
const SLIDE_TIME = 300;

/** The back action of the current page, for the hardware back button and on iOS for a swipe from the left edge. */
@Service()
export class BackButtonService {
  private readonly deviceApp = inject(DeviceApp);
  private readonly gestureController = inject(GestureController);

  private release: (() => void) | null = null;

  /** Emits when the page was left by a swipe. */
  readonly swipeToGoBackSubject = new Subject<void>();

  /** Call it in `ionViewDidEnter`, and `destroyGoBackSubscriptions` in `ionViewWillLeave`. */
  loadGoBackEvent(pageElement: HTMLElement, onBack: () => void, routerOutlet: IonRouterOutlet): void {
    this.destroyGoBackSubscriptions();
    routerOutlet.swipeGesture = false;
    const subscriptions = [this.deviceApp.onBackButton(PAGE_PRIORITY, onBack)];
    if (DevicePlatform.name === Platforms.IOS) {
      subscriptions.push(this.swipeToGoBackSubject.subscribe(onBack), this.watchSwipe(pageElement));
    }
    this.release = () => {
      // A browser has its own: both together would go back by two pages.
      routerOutlet.swipeGesture = DevicePlatform.name !== Platforms.WEB;
      subscriptions.forEach((subscription) => subscription.unsubscribe());
    };
  }

  destroyGoBackSubscriptions(): void {
    this.release?.();
    this.release = null;
  }

  private watchSwipe(page: HTMLElement): Subscription {
    let slide: ReturnType<typeof setTimeout> | undefined;
    const move = (transition: string, transform: string) => Object.assign(page.style, { transition, transform });
    // The gesture's own distance begins only where it was recognised.
    let start = 0;
    const gesture = this.gestureController.create({
      el: page,
      gestureName: 'swipe-back',
      gesturePriority: 100,
      direction: 'x',
      threshold: 10,
      canStart: ({ startX }) => {
        start = startX;
        return startX <= EDGE;
      },
      onMove: ({ currentX }) => {
        if (currentX >= start) move('none', `translateX(${currentX - start}px)`);
      },
      onEnd: ({ currentX }) => {
        const goesBack = currentX - start > WAY_TO_GO_BACK;
        move(`transform ${SLIDE_TIME}ms ease-out`, goesBack ? 'translateX(100%)' : '');
        if (!goesBack) return;
        slide = setTimeout(() => {
          this.swipeToGoBackSubject.next();
          move('none', '');
        }, SLIDE_TIME);
      },
    });
    gesture.enable();
    return new Subscription(() => {
      clearTimeout(slide);
      gesture.destroy();
      move('none', '');
    });
  }
}
