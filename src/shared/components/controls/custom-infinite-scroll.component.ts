import { Component, input, output } from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';

/** The page loads its next rows, then calls `complete` of the element that it was given. */
@Component({
  selector: 'custom-infinite-scroll',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent],
  template: `
    <ion-infinite-scroll [disabled]="disabled()" (ionInfinite)="infiniteScroll.emit($event.target)">
      <ion-infinite-scroll-content aria-hidden="true" />
    </ion-infinite-scroll>
  `,
})
export class CustomInfiniteScrollComponent {
  readonly disabled = input(false);

  readonly infiniteScroll = output<HTMLIonInfiniteScrollElement>();
}
