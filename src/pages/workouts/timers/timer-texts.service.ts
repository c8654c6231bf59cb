import { inject, Service } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { TranslateService } from '@ngx-translate/core';

/** Lengths of time as people say them. */
@Service()
export class TimerTextsService {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  getClock(seconds: number): string {
    return this.datesService.getSecondsFormat(seconds);
  }

  /** "45", "2" or "01:15": seconds, whole minutes, or both. */
  getNumber(seconds: number): string {
    if (seconds < 60) return String(seconds);
    return seconds % 60 ? this.getClock(seconds) : String(seconds / 60);
  }

  getUnit(seconds: number): string {
    const isOne = seconds === 60 || seconds === 1;
    return this.translateService.instant(`mmobile.${seconds < 60 ? 'second' : 'minute'}.${isOne ? 0 : 1}`);
  }

  getText(seconds: number): string {
    return `${this.getNumber(seconds)} ${this.getUnit(seconds)}`;
  }
}
