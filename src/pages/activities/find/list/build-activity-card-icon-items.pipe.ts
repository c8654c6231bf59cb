import { inject, Pipe, type PipeTransform } from '@angular/core';
import { LanguageService } from '@app/core/language/language.service';
import { DatesService } from '@app/core/time/dates.service';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import type { IconItem } from '@app/shared/components/cards/icon-item';
import { BuildActivityIconItemsPipe } from '@app/shared/pipes/bookings/build-activity-icon-items.pipe';
import { TranslateService } from '@ngx-translate/core';
import { combineLatest, map, type Observable } from 'rxjs';

/** The facts of a session on a card that stands under no day: date, times, occupancy and language. */
@Pipe({ name: 'buildActivityCardIconItems' })
export class BuildActivityCardIconItemsPipe implements PipeTransform {
  private readonly buildActivityIconItems = inject(BuildActivityIconItemsPipe);
  private readonly datesService = inject(DatesService);
  private readonly languageService = inject(LanguageService);
  private readonly translateService = inject(TranslateService);

  transform(session: ActivitySessionDto): Observable<IconItem[]> {
    return combineLatest([this.buildActivityIconItems.transform(session), this.languageService.getLanguages()]).pipe(
      map(([items, languages]) => {
        const language = languages.find(({ id }) => id === session.idLanguage);
        return [
          {
            iconClass: 'fal fa-calendar',
            text: this.datesService.getDateWithLongMonthYearFormat(session.startTimestamp),
            size: 'small',
          },
          ...items,
          { iconClass: 'fal fa-language', text: language ? this.translateService.instant(language.name) : '', size: 'small' },
        ];
      }),
    );
  }
}
