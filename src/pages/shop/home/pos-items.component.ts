import { Component, computed, inject, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { buildCatalogue } from '@app/models/shop/pos-catalogue';
import type { PosItem } from '@app/models/shop/pos-item';
import { BottomSheetService } from '@app/services/shop/bottom-sheet.service';
import { PosService } from '@app/services/shop/pos.service';
import { ShopService } from '@app/services/shop/shop.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ShopMainItemsComponent } from '../main-items/shop-main-items.component';
import { PosItemCardComponent } from './pos-item-card.component';

/** What the shop sells: its window, and below it the products of one category at a time. */
@Component({
  selector: 'pos-items',
  imports: [PosItemCardComponent, SharedComponentsModule, ShopMainItemsComponent],
  templateUrl: './pos-items.component.html',
  styleUrls: ['../../../shared/components/cards/card.css', './pos-items.component.css'],
})
export class PosItemsComponent {
  private readonly bottomSheetService = inject(BottomSheetService);
  private readonly posService = inject(PosService);
  private readonly shopService = inject(ShopService);

  protected readonly categories = load({ ask: () => this.posService.getCategories() });
  protected readonly posItems = load({ ask: () => this.posService.getItems() });
  protected readonly shopItems = load({ ask: () => this.shopService.getPurchasableItems() });

  private readonly catalogue = computed(() => buildCatalogue(this.categories.value() ?? [], this.posItems.value() ?? []));
  /** Null stands for the top, "home". */
  protected readonly selectedId = signal<number | null>(null);
  protected readonly selectedCategory = computed(
    () => this.catalogue().categoriesWithItItems.find(({ category }) => category.id === this.selectedId()) ?? null,
  );
  protected readonly shownItems = computed(() => this.selectedCategory()?.items ?? this.catalogue().itemsWithOutCategory);
  protected readonly nextCategories = computed(
    () => this.selectedCategory()?.childCategories ?? this.catalogue().orderedCategoriesWithItItems,
  );

  protected readonly idOf = ({ id }: PosItem) => id;

  protected async selectCategory(): Promise<void> {
    const { categoriesWithItItems: allCategories, orderedCategoriesWithItItems: orderedCategories } = this.catalogue();
    const selectedCategory = this.selectedCategory();
    const id = await this.bottomSheetService.openCategories({ allCategories, orderedCategories, selectedCategory });
    if (id !== undefined) this.selectedId.set(id);
  }
}
