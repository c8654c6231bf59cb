import { Component, computed, inject, input, output } from '@angular/core';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import type { CourseListItem } from '@app/models/courses/course-list-item';
import type { IconItem } from '@app/shared/components/cards/icon-item';
import { CourseOccupancyTextPipe } from '@app/shared/pipes/bookings/course-occupancy-text.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { BADGE_COLORS, occupancyColor, occupancyForm } from './course-occupancy';
import { CourseStateTextPipe } from './course-state-text.pipe';

/** A course as a card with its picture. */
@Component({
  selector: 'course-card',
  imports: [CourseStateTextPipe, SharedComponentsModule],
  template: `
    <image-text-card
      [badgeColorClass]="badge()"
      [hiddenText]="course() | courseStateText: showCounts()"
      [iconItems]="iconItems()"
      [image]="course().image"
      [showBadge]="!!badge()"
      [title]="course().name"
      (cardClick)="cardClick.emit()"
    />
  `,
  styles: `
    :host,
    image-text-card {
      display: block;
      height: 100%;
    }

    /* A date fits on one line. */
    :host {
      --icon-gap: var(--space-1);
      --icon-size: 16px;
    }
  `,
})
export class CourseCardComponent {
  private readonly datesService = inject(DatesService);
  private readonly occupancyText = inject(CourseOccupancyTextPipe);
  private readonly translateService = inject(TranslateService);

  readonly course = input.required<CourseListItem>();
  readonly cardClick = output();

  protected readonly badge = computed(() => BADGE_COLORS[this.course().inscriptionStatus]);
  protected readonly showCounts = computed(() => ApplicationService.center()?.allowShowAttendance ?? false);
  protected readonly iconItems = computed<IconItem[]>(() => {
    const course = this.course();
    const write = (text: string) => this.datesService.getWeekDayDateMonthYear(this.datesService.parseToDate(text), true, true);
    return [
      {
        iconClass: 'far fa-calendar-alt',
        size: 'small',
        title: write(course.startDate),
        text: write(course.endDate) || this.translateService.instant('without_start_or_end_date'),
      },
      { iconClass: 'fal fa-location-dot', size: 'small', text: course.venues.map(({ name }) => name).join(', ') },
      {
        iconClass: 'fal fa-users',
        text: this.occupancyText.transform(course, this.showCounts()),
        extraClass: `${occupancyColor(course)} ${occupancyForm(course)}`.trim(),
      },
    ];
  });
}
