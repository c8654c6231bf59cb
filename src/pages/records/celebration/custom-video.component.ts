/*
 * Plays a muted video and reports when it is over: at its end, when the source fails, when play()
 * is refused, or when no progress comes for PATIENCE. These paths meet in end(), which can emit
 * more than once as long as the component lives, so a listener has to bear repeats.
 */
import { Component, DestroyRef, inject, input, output, signal } from '@angular/core';

/** In ms. A video that stands still for so long counts as ended. */
const PATIENCE = 2000;

/** Plays one video, once. */
@Component({
  selector: 'custom-video',
  template: `
    <video
      #video
      playsinline
      preload="auto"
      aria-hidden="true"
      [muted]="true"
      [class.is-ready]="isReady()"
      (canplay)="play(video)"
      (timeupdate)="expectMore()"
      (ended)="end()"
    >
      <source type="video/webm" [src]="videoUrl()" (error)="end()" />
    </video>
  `,
  styles: `
    :host {
      display: grid;
    }

    video {
      width: 100%;
      height: 100%;
      object-fit: contain;
      visibility: hidden;
    }

    .is-ready {
      visibility: visible;
    }
  `,
})
export class CustomVideoComponent {
  private readonly destroyRef = inject(DestroyRef);

  readonly videoUrl = input('');

  /** Also when it cannot be played. */
  readonly videoEnded = output();

  protected readonly isReady = signal(false);
  private patience?: ReturnType<typeof setTimeout>;

  constructor() {
    // Starts the wait at once, so a video that sends no event at all ends too.
    this.expectMore();
    this.destroyRef.onDestroy(() => clearTimeout(this.patience));
  }

  protected play(video: HTMLVideoElement): void {
    this.isReady.set(true);
    video.play().catch(() => this.end());
  }

  protected expectMore(): void {
    clearTimeout(this.patience);
    // Progress starts the wait anew: a timeupdate after 1500 ms moves the end to 3500 ms.
    this.patience = setTimeout(() => this.end(), PATIENCE);
  }

  protected end(): void {
    // play() can reject after the component is gone, when its output must no longer emit.
    if (!this.destroyRef.destroyed) this.videoEnded.emit();
  }
}
