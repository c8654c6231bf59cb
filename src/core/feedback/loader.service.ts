import { inject, Injector, Service } from '@angular/core';

/**
 * One blocking overlay for all that is busy: every caller pairs an increment with a decrement. It covers the page at once
 * but is seen only when the work takes a while, and it is gone with the work: see `custom-loader-class`.
 */
@Service()
export class LoaderService {
  private readonly injector = inject(Injector);

  private count = 0;
  private deferredDecrements = 0;
  private isBeingCreated = false;
  private overlay: HTMLIonLoadingElement | null = null;

  incrementCounter(): void {
    this.count++;
    if (this.count === 1) void this.show();
  }

  decrementCounter(): void {
    if (this.isBeingCreated) {
      this.deferredDecrements++;
      return;
    }
    this.count--;
    if (this.count === 0) this.hide();
  }

  private async show(): Promise<void> {
    this.isBeingCreated = true;
    try {
      const { LoadingController } = await import('@ionic/angular/loading-controller');
      this.overlay = await this.injector
        .get(LoadingController)
        .create({ spinner: 'bubbles', cssClass: 'custom-loader-class', animated: false });
      await this.overlay.present();
    } catch {
      // Its code could not be fetched: the work goes on uncovered.
    } finally {
      this.isBeingCreated = false;
      this.count -= this.deferredDecrements;
      this.deferredDecrements = 0;
      if (this.count === 0) this.hide();
    }
  }

  private hide(): void {
    void this.overlay?.dismiss();
    this.overlay = null;
  }
}
