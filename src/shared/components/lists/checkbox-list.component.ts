import { CdkTrapFocus } from '@angular/cdk/a11y';
import { Component, inject, input } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { PopoverService } from '../../popovers/popover.service';
import type { CheckboxItem } from './checkbox-item';

/** The boxes of a popover. Each change goes into the opener's own list at once, and out on the popover service. */
@Component({
  selector: 'checkbox-list',
  imports: [IonCheckbox],
  template: `
    @for (item of items(); track item.id) {
      <ion-checkbox labelPlacement="end" justify="start" [checked]="isChecked(item.id)" (ionChange)="toggle(item.id)">
        {{ item.actionName }}
      </ion-checkbox>
    }
  `,
  styleUrl: './checkbox-list.component.css',
  // Ionic's own focus trap skips its checkboxes and toggles.
  hostDirectives: [CdkTrapFocus],
})
export class CheckboxListComponent {
  readonly items = input<CheckboxItem[]>([]);
  readonly checkedItemIds = input<number[]>([]);
  readonly checkedItemStringIds = input<string[]>([]);
  readonly idsAreString = input(false);

  private readonly popoverService = inject(PopoverService);

  protected isChecked(id: number | string): boolean {
    return this.getCheckedIds().includes(id);
  }

  protected toggle(id: number | string): void {
    const checkedIds = this.getCheckedIds();
    const index = checkedIds.indexOf(id);
    if (index >= 0) checkedIds.splice(index, 1);
    else checkedIds.push(id);
    if (this.idsAreString()) this.popoverService.checkedItemStringIdsSubject.next(this.checkedItemStringIds());
    else this.popoverService.checkedItemIdsSubject.next(this.checkedItemIds());
  }

  private getCheckedIds(): (number | string)[] {
    return this.idsAreString() ? this.checkedItemStringIds() : this.checkedItemIds();
  }
}
