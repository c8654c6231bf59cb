/*
 * Offers a list of named options in an Ionic select and reports the chosen option as an object.
 * Ionic works with the ids, and choose turns an id back into its option. The component does not
 * store the choice: the parent has to hand it back through selected.
 */
import { Component, input, output } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';

/**
 * The least an option needs; the name goes through the translate pipe, so it may be a key.
 */
interface Option {
  id: number;
  name: string;
}

/** One select of a filter; its cancel button clears the filter. */
@Component({
  selector: 'filter-select',
  imports: [IonSelect, IonSelectOption, TranslatePipe],
  template: `
    <div class="form__row">
      <ion-select
        mode="md"
        fill="solid"
        labelPlacement="floating"
        [cancelText]="'show_all' | translate"
        [interfaceOptions]="{ cssClass: 'dialog-style' }"
        [label]="label()"
        [okText]="'accept' | translate"
        [value]="selected()?.id"
        (ionCancel)="selectedChange.emit(undefined)"
        (ionChange)="choose($event.detail.value)"
      >
        @for (option of options(); track option.id) {
          <!-- Ionic renders a bare text as HTML; inside an element it stays text. -->
          <ion-select-option [value]="option.id">
            <span>{{ option.name | translate }}</span>
          </ion-select-option>
        }
      </ion-select>
    </div>
  `,
  styleUrl: '../forms/form-row.css',
})
export class FilterSelectComponent<Choice extends Option> {
  readonly label = input('');
  readonly options = input<Choice[]>([]);
  readonly selected = input<Choice>();

  /**
   * Undefined means no restriction, which is what the button labelled "show all" sends.
   */
  readonly selectedChange = output<Choice | undefined>();

  /**
   * Compares ids strictly, so an option with the id 0 can be chosen like the others. An id that is
   * not among the options emits undefined and so clears the filter.
   */
  protected choose(id: number): void {
    this.selectedChange.emit(this.options().find((option) => option.id === id));
  }
}
