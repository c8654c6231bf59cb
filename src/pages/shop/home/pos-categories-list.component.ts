import { Component, computed, inject, signal } from '@angular/core';
import { MAT_BOTTOM_SHEET_DATA, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import type { PosCategoryNode } from '@app/models/shop/pos-catalogue';
import type { CategoriesData } from '@app/services/shop/bottom-sheet.service';
import { TranslatePipe } from '@ngx-translate/core';

/** Walks the tree of categories. Closes with the id of the chosen one, or with null for the top. */
@Component({
  selector: 'pos-categories-list',
  imports: [TranslatePipe],
  templateUrl: './pos-categories-list.component.html',
  styleUrl: './pos-categories-list.component.css',
})
export class PosCategoriesListComponent {
  private readonly sheetRef = inject<MatBottomSheetRef<PosCategoriesListComponent, number | null>>(MatBottomSheetRef);
  private readonly data = inject<CategoriesData>(MAT_BOTTOM_SHEET_DATA);

  /** The level that is looked at; null is the top. */
  protected readonly level = signal(this.data.selectedCategory);
  protected readonly rows = computed(() => this.level()?.childCategories ?? this.data.orderedCategories);

  protected clickHeader(): void {
    const level = this.level();
    if (!level) {
      this.choose(null);
      return;
    }
    const parent = this.data.allCategories.find(({ childCategories }) => childCategories.includes(level));
    this.level.set(parent ?? null);
  }

  protected choose(node: PosCategoryNode | null): void {
    this.sheetRef.dismiss(node?.category.id ?? null);
  }
}
