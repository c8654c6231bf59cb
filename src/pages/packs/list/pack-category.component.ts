import { Component, inject, input, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { PACK_DEFAULT_IMAGE, type Pack } from '@app/models/packs/pack';
import { type PackCategory, PacksService } from '@app/services/packs/packs.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ConcatPricePipe } from './concat-price.pipe';

/** The packs of one category. */
@Component({
  selector: 'pack-category',
  imports: [ConcatPricePipe, SharedComponentsModule],
  template: `
    <load-state failure="load_failed.packs" [of]="packs">
      @for (pack of packs.value(); track pack.id) {
        <button type="button" class="card ion-activatable" (click)="goToPack(pack.id)">
          <img alt="" [src]="imageOf(pack)" (error)="setDefaultImage(pack)" />
          <span class="texts">
            <span class="name">{{ pack.name }}</span>
            <span class="price">{{ pack.minPrice | concatPrice: pack.maxPrice }}</span>
            <span class="smallest">{{ 'min_amount_attendants' | translate: { amount: pack.minUsers } }}</span>
          </span>
          <ion-ripple-effect />
        </button>
      } @empty {
        <empty-view iconName="fa-box" [text]="'no_packs' | translate" />
      }
    </load-state>
  `,
  styleUrls: ['../../../shared/components/cards/card.css', './pack-category.component.css'],
})
export class PackCategoryComponent {
  private readonly packsService = inject(PacksService);
  private readonly routingService = inject(RoutingService);

  readonly category = input.required<PackCategory>();

  protected readonly packs = load({
    params: () => this.category().id,
    ask: (idCategory) => this.packsService.getPacksByCategory(idCategory),
  });
  /** Of packs whose picture doesn't load. */
  private readonly brokenImages = signal<readonly string[]>([]);

  constructor() {
    inject(UtilitiesService).setBrowserTitle('select_pack');
  }

  protected imageOf({ image }: Pack): string {
    return image && !this.brokenImages().includes(image) ? image : PACK_DEFAULT_IMAGE;
  }

  protected setDefaultImage({ image }: Pack): void {
    this.brokenImages.update((images) => [...images, image]);
  }

  protected goToPack(idPack: number): void {
    this.routingService.goToPackDetails(idPack);
  }
}
