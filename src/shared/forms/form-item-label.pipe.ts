import { Pipe, type PipeTransform } from '@angular/core';

/** The label of a row, with the mark of a field that must be filled in. */
@Pipe({ name: 'formLabel' })
export class FormItemLabelPipe implements PipeTransform {
  transform(label: string, required: boolean): string {
    return required ? `${label} *` : label;
  }
}
