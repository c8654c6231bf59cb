/*
 * Tests the reasons in order of precedence, and the first that applies gives the text:
 * competition, no verification, verification without a usable date, then verification with one. It
 * is impure because the translations depend on the current language.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { TranslateService } from '@ngx-translate/core';

/** Why a result can no longer be changed, or the empty text. */
@Pipe({ name: 'canNotSaveResultsText', pure: false })
export class CanNotSaveResultsTextPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  transform(belongsToCompetition: boolean, verifiedBy?: string | null, verifiedTimestamp?: string | null): string {
    if (belongsToCompetition) return this.translateService.instant('error.saveWodResults.1');
    // Either a name or a timestamp is enough to count as verified, so both must be missing for the
    // empty text.
    if (!verifiedBy && !verifiedTimestamp) return '';
    const date = this.datesService.getDateMonthYearNumericFormat(verifiedTimestamp ?? '');
    // Covers a name without a timestamp: the general text is used, as the other two need a date to
    // show.
    if (!date) return this.translateService.instant('error.saveWodResults.3');
    // A timestamp without a name selects the text for an unknown verifier.
    const key = verifiedBy ? 'cannot_edit_verified_wod' : 'cannot_edit_verified_wod_by_unknown';
    return this.translateService.instant(key, { full_name: verifiedBy ?? '', verified_timestamp: date });
  }
}
