import { Component, computed, input, output } from '@angular/core';
import { ApplicationService } from '@app/core/session/application.service';
import type { CourseListItem } from '@app/models/courses/course-list-item';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { BADGE_COLORS, occupancyColor, occupancyForm } from './course-occupancy';
import { CourseStateTextPipe } from './course-state-text.pipe';

/** A course as one row of a list. */
@Component({
  selector: 'course-row',
  imports: [CourseStateTextPipe, SharedComponentsModule],
  template: `
    <button type="button" class="ion-activatable" (click)="cardClick.emit()">
      <span class="texts">
        <strong>{{ course().name }}</strong>
        <span>{{ venues() }}</span>
        @if (course().startDate && course().endDate) {
          <span class="dates">
            {{ course().startDate | dateMonthYearNumeric: true }} - {{ course().endDate | dateMonthYearNumeric: true }}
          </span>
        }
      </span>
      @if (badge(); as color) {
        <span class="check" [class]="color"><i class="fas fa-check" aria-hidden="true"></i></span>
      }
      <span class="occupancy" [class]="color()">{{ course() | courseOccupancyText: showCounts() }}</span>
      <span class="screen-reader-only">{{ course() | courseStateText: showCounts() }}</span>
      <i class="fas fa-chevron-right" aria-hidden="true"></i>
      <ion-ripple-effect />
    </button>
  `,
  styleUrl: './course-row.component.css',
})
export class CourseRowComponent {
  readonly course = input.required<CourseListItem>();
  readonly cardClick = output();

  protected readonly showCounts = computed(() => ApplicationService.center()?.allowShowAttendance ?? false);
  protected readonly venues = computed(() =>
    this.course()
      .venues.map(({ name }) => name)
      .join(', '),
  );
  protected readonly badge = computed(() => BADGE_COLORS[this.course().inscriptionStatus]);
  protected readonly color = computed(() => `${occupancyColor(this.course())} ${occupancyForm(this.course())}`);
}
