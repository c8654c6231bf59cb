/*
 * Writes seconds as a time and other values as a number followed by a unit, whose name comes from
 * the translations or from the list passed in. It is impure because the translated name follows
 * the current language.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DatesService } from '@app/core/time/dates.service';
import { type AvailableUnit, SECONDS_UNIT_ID } from '@app/models/records/units';

/** What was reached, with its unit. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'resultWithUnit', pure: false })
export class ResultWithUnitPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  transform(value: number, idUnit: number, units: readonly AvailableUnit[], translateUnit = false): string {
    // Comes first because a time carries no unit text: 3725 seconds read "62:05", whatever
    // translateUnit says.
    if (idUnit === SECONDS_UNIT_ID) return this.datesService.getSecondsFormat(value);
    const unit = translateUnit
      ? this.translateService.instant(`result_unit.${idUnit}`)
      : units.find(({ id }) => id === idUnit)?.abbreviation;
    // A unit that is not in the list leaves the bare number, without a trailing space.
    return unit ? `${value} ${unit}` : String(value);
  }
}
