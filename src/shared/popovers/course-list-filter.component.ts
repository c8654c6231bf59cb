/*
 * Narrows a list of courses by open registration, age and venue. The venues signal has three
 * states that steer the template: undefined draws nothing yet, null draws the toggles alone, and a
 * list adds the venue select. Each choice goes through change, which updates the opener's record
 * and publishes it while the popover is still open.
 */
import { CdkTrapFocus } from '@angular/cdk/a11y';
import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { TextToggleComponent } from '../components/lists/text-toggle.component';
import { CenterPlaces } from '../pipes/bookings/center-places.service';
import type { CourseFilterInfo } from './course-filter-info';
import { FilterSelectComponent } from './filter-select.component';
import { PopoverService } from './popover.service';

/** Filters the list of courses of the page that opened it. */
@Component({
  selector: 'course-list-filter',
  imports: [FilterSelectComponent, TextToggleComponent, TranslatePipe],
  template: `
    @if (venues() !== undefined) {
      <h2>{{ 'filter_courses' | translate }}</h2>
      <text-toggle
        [titleText]="'open_registration' | translate"
        [toggleStatus]="courseFilterInfo().openRegistration"
        (toggleStatusChange)="change({ openRegistration: $event })"
      />
      <text-toggle
        [titleText]="'only_available_for_my_age' | translate"
        [toggleStatus]="courseFilterInfo().showOnlyMyAge"
        (toggleStatusChange)="change({ showOnlyMyAge: $event })"
      />
      @if (venues(); as venues) {
        <filter-select
          [label]="'venue' | translate"
          [options]="venues"
          [selected]="courseFilterInfo().selectedVenue"
          (selectedChange)="change({ selectedVenue: $event })"
        />
      }
    }
  `,
  styleUrl: './filter.css',
  // Ionic's own focus trap skips its checkboxes and toggles.
  hostDirectives: [CdkTrapFocus],
})
export class CourseListFilterComponent {
  /**
   * The opener's own record, which change writes to; a copy would leave the opener's filter as it
   * was.
   */
  readonly courseFilterInfo = input.required<CourseFilterInfo>();

  private readonly popoverService = inject(PopoverService);

  /** Null without an answer. */
  protected readonly venues = toSignal(inject(CenterPlaces).getVenues());

  /**
   * Merges just the keys it is given: { selectedVenue: undefined } shows all venues again and
   * leaves both toggles alone. The record stays the same object, so subscribers that want to
   * compare states must copy it.
   */
  protected change(changes: Partial<CourseFilterInfo>): void {
    this.popoverService.courseInfoSubject.next(Object.assign(this.courseFilterInfo(), changes));
  }
}
