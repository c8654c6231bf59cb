import { Component, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { SwiperOptions } from 'swiper/types';
import { RoutePath } from '@app/core/navigation/route-path';
import { ModalHeaderComponent } from '../components/headers/modal-header.component';
import { CardSliderComponent } from './slider/card-slider.component';

/** A picture over the whole screen, to be looked at closely. */
@Component({
  selector: 'zoom-img-modal',
  imports: [CardSliderComponent, IonContent, ModalHeaderComponent],
  template: `
    <modal-header background="transparent" [closingValue]="false" />
    <ion-content class="wide__content" [scrollY]="false">
      <card-slider [isVisible]="hasEntered()" [options]="sliderOptions">
        <div class="swiper-slide">
          <div class="swiper-zoom-container"><img alt="" [src]="imageUrl()" /></div>
        </div>
      </card-slider>
      @if (!hasZoomed()) {
        <img class="hint" alt="" [src]="RoutePath.PINCH_ZOOM" />
      }
    </ion-content>
  `,
  styleUrl: './zoom-img.modal.css',
})
export class ZoomImgModal {
  readonly imageUrl = input('');

  protected readonly hasEntered = signal(false);
  protected readonly hasZoomed = signal(false);
  protected readonly sliderOptions: SwiperOptions = {
    zoom: true,
    passiveListeners: false,
    on: { zoomChange: () => this.hasZoomed.set(true) },
  };
  protected readonly RoutePath = RoutePath;

  ionViewDidEnter(): void {
    this.hasEntered.set(true);
  }
}
