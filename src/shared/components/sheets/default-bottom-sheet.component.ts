import { Component, inject } from '@angular/core';
import { MAT_BOTTOM_SHEET_DATA, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import type { BottomSheetData } from './bottom-sheet-item';

const MAX_ITEMS = 150;

/** A choice among a few things: closes with the id of the one that was tapped. */
@Component({
  selector: 'default-bottom-sheet',
  template: `
    <h2 cdkFocusInitial tabindex="-1">{{ data?.title }}</h2>
    <ul>
      @for (item of items; track $index) {
        <li>
          <button type="button" (click)="choose(item.id)">{{ item.text }}</button>
        </li>
      }
    </ul>
  `,
  styleUrl: './default-bottom-sheet.component.css',
})
export class DefaultBottomSheetComponent {
  /** Neither is provided when the component is used in a page instead of a sheet. */
  private readonly bottomSheetRef = inject<MatBottomSheetRef<DefaultBottomSheetComponent, number>>(MatBottomSheetRef, {
    optional: true,
  });
  protected readonly data = inject<BottomSheetData>(MAT_BOTTOM_SHEET_DATA, { optional: true });

  protected readonly items = this.data?.items.slice(0, MAX_ITEMS) ?? [];

  protected choose(id: number): void {
    this.bottomSheetRef?.dismiss(id);
  }
}
