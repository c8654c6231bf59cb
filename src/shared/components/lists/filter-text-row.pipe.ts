import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { FilterTextRowValue } from './filter-text-row-value';

/** What the switch of a section offers. */
@Pipe({ name: 'filterTextRow', pure: false })
export class FilterTextRowPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(value: FilterTextRowValue, count: number): string {
    return value === 'show_last_3'
      ? `${this.translateService.instant('show_all')} (${count})`
      : this.translateService.instant('show_last_quantity', { quantity: 3 });
  }
}
