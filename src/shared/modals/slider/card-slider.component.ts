import {
  afterRenderEffect,
  Component,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { ViewEncapsulation } from '@angular/core';
import Swiper from 'swiper';
import { A11y, Keyboard, Pagination, Zoom } from 'swiper/modules';
import type { SwiperOptions } from 'swiper/types';

/** Slides through cards, each an element with the class "swiper-slide". Created once it is visible, since it measures itself. */
@Component({
  selector: 'card-slider',
  template: `
    <div #container class="swiper">
      <div class="swiper-wrapper"><ng-content /></div>
      <div class="swiper-pagination"></div>
    </div>
  `,
  styleUrl: './card-slider.component.css',
  // Swiper creates elements of its own.
  encapsulation: ViewEncapsulation.None,
})
export class CardSliderComponent {
  readonly isVisible = input(true);
  readonly options = input<SwiperOptions>({});

  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');

  readonly swiper = signal<Swiper | null>(null);

  constructor() {
    afterRenderEffect(() => {
      if (this.isVisible() && !untracked(this.swiper)) this.create();
    });
    inject(DestroyRef).onDestroy(() => this.swiper()?.destroy());
  }

  private create(): void {
    const swiper = new Swiper(this.container().nativeElement, {
      modules: [A11y, Keyboard, Pagination, Zoom],
      a11y: { paginationBulletMessage: '{{index}}' },
      keyboard: true,
      pagination: { el: '.swiper-pagination', clickable: true },
      ...untracked(this.options),
    });
    this.swiper.set(swiper);
  }
}
