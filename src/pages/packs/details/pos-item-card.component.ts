import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { PACK_DEFAULT_IMAGE, type PackPosItem } from '@app/models/packs/pack';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PosItemTextPrice } from './pos-item-text-price.pipe';

/** A product that a pack offers, as a tile, or that is booked with it, as a row. */
@Component({
  selector: 'pos-item-card',
  imports: [PosItemTextPrice, SharedComponentsModule],
  template: `
    <div class="card" [class.tile]="isOffered()">
      <img alt="" [src]="image()" (error)="image.set(PACK_DEFAULT_IMAGE)" />
      <div class="texts">
        <h3>{{ posItem().name }}</h3>
        @if (posItem().quantity) {
          <div class="facts">
            <span>{{ posItem().price | posItemTextPrice: posItem().priceMode }}</span>
            <icon-item icon="fal fa-users" itemColor="dark" [text]="posItem().quantity | numberToString" />
          </div>
        } @else {
          <p class="category">{{ 'optional' | translate }}</p>
        }
      </div>
      @if (canBeEdited()) {
        <icon-button
          classColor="blue"
          iconClass="fas fa-pen"
          [label]="('change' | translate) + ' ' + posItem().name"
          (buttonClick)="selectedPosItem.emit(posItem())"
        />
      }
    </div>
  `,
  styleUrls: ['../../../shared/components/cards/card.css', './pack-item.css'],
})
export class PosItemCardComponent {
  readonly posItem = input.required<PackPosItem>();
  readonly canBeEdited = input(false);

  readonly selectedPosItem = output<PackPosItem>();

  protected readonly isOffered = computed(() => this.posItem().quantity === null);
  protected readonly image = linkedSignal(() => this.posItem().image);

  protected readonly PACK_DEFAULT_IMAGE = PACK_DEFAULT_IMAGE;
}
