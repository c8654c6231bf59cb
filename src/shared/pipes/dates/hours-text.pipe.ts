/*
 * Writes a number of hours with its translated unit in lower case, as in "2 horas". Zero counts as
 * no limit, just like null, and reads 'unlimited'.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'hoursText', pure: false })
export class HoursTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(hours: number | null | undefined): string {
    if (!hours) return this.translateService.instant('unlimited');
    const unit: string = this.translateService.instant('hours');
    return `${hours} ${unit.toLowerCase()}`;
  }
}
