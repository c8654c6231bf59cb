import { Component, inject, input } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { PosItem } from '@app/models/shop/pos-item';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** A product of the shop; a tap opens it. */
@Component({
  selector: 'pos-item-card',
  imports: [SharedComponentsModule],
  template: `
    <button type="button" class="card ion-activatable" (click)="routingService.goToPosItem(posItem().id)">
      <span class="picture">
        @if (posItem().img) {
          <img #picture alt="" loading="lazy" [src]="posItem().img" (error)="picture.hidden = true" />
        }
      </span>
      <span class="texts">
        <span class="name">{{ posItem().name }}</span>
        <strong>{{ posItem().price | price: true }}</strong>
      </span>
      <i class="far fa-chevron-right" aria-hidden="true"></i>
      <ion-ripple-effect />
    </button>
  `,
  styleUrls: ['../../../shared/components/cards/card.css', './pos-item-card.component.css'],
})
export class PosItemCardComponent {
  readonly posItem = input.required<PosItem>();

  protected readonly routingService = inject(RoutingService);
}
