import { inject, Injector, Service } from '@angular/core';
import { ToasterService } from './toaster.service';

/** How long work may cover the app. */
const PATIENCE = 30_000;

/**
 * One blocking overlay for all that is busy: every caller pairs an increment with a decrement. It covers the page at once
 * but is seen only when the work takes a while, and it is gone with the work: see `custom-loader-class`. Work that takes
 * too long goes on without it.
 */
@Service()
export class LoaderService {
  private readonly injector = inject(Injector);

  private count = 0;
  /** Of the work that has lost its cover. */
  private overdue = 0;
  private deferredDecrements = 0;
  private isBeingCreated = false;
  private overlay: HTMLIonLoadingElement | null = null;
  private timer?: ReturnType<typeof setTimeout>;

  incrementCounter(): void {
    this.count++;
    if (this.count === 1) void this.show();
  }

  decrementCounter(): void {
    if (this.isBeingCreated) {
      this.deferredDecrements++;
      return;
    }
    if (this.count === 0 && this.overdue > 0) {
      this.overdue--;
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
      else this.timer = setTimeout(() => this.letGo(), PATIENCE);
    }
  }

  private letGo(): void {
    this.overdue += this.count;
    this.count = 0;
    this.hide();
    this.injector.get(ToasterService).showInfoMessage('takes_long');
  }

  private hide(): void {
    clearTimeout(this.timer);
    void this.overlay?.dismiss();
    this.overlay = null;
  }
}
