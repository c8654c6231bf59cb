import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { CourseListItem } from '@app/models/courses/course-list-item';
import { CourseOccupancyTextPipe } from '@app/shared/pipes/bookings/course-occupancy-text.pipe';
import { TranslateService } from '@ngx-translate/core';

/** Reads aloud what a list says of a course by its numbers, check and colour. */
@Pipe({ name: 'courseStateText', pure: false })
export class CourseStateTextPipe implements PipeTransform {
  private readonly occupancyText = inject(CourseOccupancyTextPipe);
  private readonly translateService = inject(TranslateService);

  transform(course: CourseListItem, showCounts: boolean): string {
    const key = `error.joinCourse.${course.joinError}`;
    const reason: string = this.translateService.instant(key);
    const isRefused = course.joinError && !course.isUserInscribedOrOnWaitingList() && reason !== key;
    return [showCounts && this.occupancyText.transform(course, false), isRefused && reason].filter(Boolean).join('. ');
  }
}
