import { inject, Injector, Service } from '@angular/core';
import { ToasterService } from './toaster.service';

/** After this time in ms the overlay is hidden. */
const PATIENCE = 30_000;

/**
 * One blocking loading overlay for all callers, which pair each increment with a decrement. It blocks taps at once, but becomes
 * visible only after a moment: see `custom-loader-class`. After a timeout it is hidden while the work goes on.
 */
@Service()
export class LoaderService {
  private readonly injector = inject(Injector);

  private count = 0;
  /** The number of callers still running after the timeout. */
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
      // The overlay's code could not be loaded: the work goes on without it.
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
