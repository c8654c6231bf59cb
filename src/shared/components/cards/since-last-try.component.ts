import { Component, computed, effect, ElementRef, inject, input, signal } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { load } from '@app/core/loading/load';
import { type NewThing, UnfinishedService } from '@app/core/loading/unfinished.service';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoNoticeComponent } from './info-notice.component';

/**
 * Stands where something new is bought or booked, and tells what the member got of this kind since a try whose end isn't known. It
 * asks nothing and decides nothing.
 */
@Component({
  selector: 'since-last-try',
  imports: [InfoNoticeComponent, TranslatePipe],
  template: `
    @if (names(); as names) {
      @for (stop of [stops()]; track 'stop ' + stop) {
        <info-notice
          color="green"
          icon="far fa-check"
          role="status"
          [text]="('since_last_try.' + of().kind | translate) + names"
        />
      }
    } @else if (isUnknown() && openSince()) {
      <info-notice role="status" [text]="'since_last_try.unknown' | translate" />
    }
  `,
  styles: `
    :host {
      display: contents;
      white-space: pre-line;
    }

    info-notice {
      animation: appear var(--duration);
    }

    @keyframes appear {
      from {
        opacity: 0;
      }
    }
  `,
})
export class SinceLastTryComponent {
  readonly of = input.required<NewThing>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly loaderService = inject(LoaderService);
  private readonly unfinishedService = inject(UnfinishedService);

  protected readonly openSince = computed(() => this.unfinishedService.openSince(this.of().kind));
  private readonly news = load({ params: this.openSince, ask: () => this.unfinishedService.findNews(this.of()) });
  protected readonly names = computed(() => (this.news.value() ?? []).map((one) => `\n${this.of().describe(one)}`).join(''));
  readonly hasNews = signal(false);
  protected readonly isUnknown = signal(false);
  /** After each stopped tap the news appear anew: it must not seem dead. */
  protected readonly stops = signal(0);
  private readonly read = new Set<number | string>();

  constructor() {
    // What comes in the moment of a tap is not read yet.
    effect((onCleanup) => {
      const news = this.news.value() ?? [];
      this.hasNews.set(news.length > 0);
      const timer = setTimeout(() => news.forEach(({ id }) => this.read.add(id)), 1000);
      onCleanup(() => clearTimeout(timer));
    });
  }

  /** For a tap that buys or books: false when there is something to read first. The next tap goes on. */
  async letsGoOn(): Promise<boolean> {
    const now = await whileLoading(this.loaderService, () => this.unfinishedService.findNews(this.of()));
    const goesOn = now ? now.every(({ id }) => this.read.has(id)) : this.isUnknown();
    this.isUnknown.set(!now);
    if (now) this.news.set(now);
    if (goesOn) return true;
    this.stops.update((count) => count + 1);
    setTimeout(() => this.element.firstElementChild?.scrollIntoView({ block: 'center' }));
    return false;
  }
}
