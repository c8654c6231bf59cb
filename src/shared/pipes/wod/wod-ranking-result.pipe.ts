/*
 * Turns a stored result, number or text, into what a ranking shows. Three early exits run before
 * the conversion to a number: a tie-break, a free text, and a missing result. What is left is
 * written according to its format, with times left to DatesService and counted units translated.
 * It is impure because those units follow the current language.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { ResultFormat } from '@app/models/wod/benchmark';
import { hasResult } from '@app/models/wod/compare-results';
import { TranslateService } from '@ngx-translate/core';

/** A result on a board. One that was not finished reads as the repetitions of its tie-break. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'wodRankingResult', pure: false })
export class WodRankingResultPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  transform(value: number | string, format: ResultFormat, weightUnit: string | null, tieBreak: number | null = null): string {
    // Both null and 0 mean that there is no tie-break; 37 gives "37 reps" and the value is not
    // looked at.
    if (tieBreak) return this.count(tieBreak, 'benchmarkFormats.reps');
    // Must come before the conversion, as a text like "Rx+" would become NaN.
    if (format === ResultFormat.TEXT) return String(value);
    if (!hasResult(value, format)) return this.count(0, 'benchmarkFormats.reps');
    // Drops the padding of stored texts: "400.0" becomes 400 and "050" becomes 50.
    const number = Number(value);
    switch (format) {
      case ResultFormat.REPETITIONS:
        return this.count(number, 'benchmarkFormats.reps');
      case ResultFormat.WEIGHT:
        // Without a weight unit the trim removes the space left behind the number.
        return `${number} ${weightUnit ?? ''}`.trim();
      case ResultFormat.DISTANCE:
        return `${number} m`;
      case ResultFormat.TIME:
        return this.datesService.setSecondsToMinutesFormat(number);
      case ResultFormat.ROUNDS:
        return this.count(number, 'benchmarkUnits.rounds');
      default:
        return String(value);
    }
  }

  /**
   * Lowers the translated unit because it stands after a number: 7 with "Rounds" gives "7 rounds".
   */
  private count(count: number, unitKey: string): string {
    return `${count} ${this.translateService.instant(unitKey).toLowerCase()}`;
  }
}
