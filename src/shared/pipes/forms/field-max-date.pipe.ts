import { Pipe, type PipeTransform } from '@angular/core';
import { UserFieldId } from '@app/models/forms/custom-field';

/** The latest date that a date field takes; null where any date will do. */
@Pipe({ name: 'fieldMaxDate' })
export class FieldMaxDatePipe implements PipeTransform {
  transform(idField: number, maxDateToday: boolean): Date | null {
    return maxDateToday || idField === UserFieldId.BIRTHDAY ? new Date() : null;
  }
}
