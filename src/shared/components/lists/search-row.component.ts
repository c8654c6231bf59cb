import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { SearchRowIconPipe } from './search-row-icon.pipe';
import type { SearchRowPadding } from './search-row-options';

const paddingWords: Record<SearchRowPadding, string> = {
  normal: 'normal',
  large: 'large',
  extra_large: 'extra-large',
  none: 'none',
};

/** Filters texts while the member types. It doesn't search again when `valuesToSearch` changes. */
@Component({
  selector: 'search-row',
  imports: [IonInput, SearchRowIconPipe, TranslatePipe],
  template: `
    <div class="form__row" [class]="paddingClasses()">
      <ion-input
        mode="md"
        fill="solid"
        labelPlacement="floating"
        enterkeyhint="search"
        [label]="labelKey() | translate"
        [value]="text()"
        (ionInput)="edit($event.detail.value ?? '')"
      >
        <span slot="end">
          <button
            type="button"
            class="icon__button"
            [attr.aria-label]="'remove' | translate"
            [disabled]="!text()"
            (click)="clear()"
          >
            <i [class]="!!text() | searchRowIcon" aria-hidden="true"></i>
          </button>
        </span>
      </ion-input>
    </div>
  `,
  styleUrls: ['../../forms/form-row.css', './search-row.component.css'],
})
export class SearchRowComponent {
  readonly valuesToSearch = input.required<string[]>();
  readonly filterValue = input('');
  readonly labelKey = input('search');
  readonly paddingVertical = input<SearchRowPadding>('normal');
  readonly paddingHorizontal = input<SearchRowPadding>('normal');

  readonly filterValueChange = output<string>();
  readonly filteredValues = output<string[]>();

  private readonly utilitiesService = inject(UtilitiesService);
  protected readonly text = linkedSignal(this.filterValue);
  protected readonly paddingClasses = computed(() => {
    const [vertical, horizontal] = [this.paddingVertical(), this.paddingHorizontal()].map(
      (padding) => paddingWords[padding] ?? paddingWords['normal'],
    );
    return `${vertical}-padding__vertical ${horizontal}-padding__horizontal`;
  });

  protected edit(text: string): void {
    this.text.set(text);
    this.filterValueChange.emit(text);
    this.search();
  }

  protected clear(): void {
    this.edit('');
  }

  private search(): void {
    this.filteredValues.emit(this.valuesToSearch().filter(this.utilitiesService.searchFor(this.text())));
  }
}
