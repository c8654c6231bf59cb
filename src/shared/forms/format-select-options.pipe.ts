import { Pipe, type PipeTransform } from '@angular/core';
import type { CustomFieldOption } from '@app/models/forms/custom-field';
import type { SelectOption } from './select-option';

@Pipe({ name: 'formatSelectOptions' })
export class FormatSelectOptionsPipe implements PipeTransform {
  transform(values: readonly CustomFieldOption[]): SelectOption[] {
    return values.map(({ idValue, placeholder }) => ({ id: idValue, text: placeholder ?? '' }));
  }
}
