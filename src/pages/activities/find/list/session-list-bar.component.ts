import { Component, computed, inject, input, model } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import type { ViewFormat } from '@app/shared/components/lists/view-format';
import type { ActivityFilterInfo } from '@app/shared/popovers/activity-filter-info';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

export const NO_FILTER: Readonly<ActivityFilterInfo> = { showOnlyMyAge: false, selectedLanguages: [] };

/** Stays above a list of sessions: rows or cards, and what the list is narrowed to. */
@Component({
  selector: 'session-list-bar',
  imports: [SharedComponentsModule],
  template: `
    <icon-format-selector [selectedFormat]="format()" (selectedFormatChange)="format.set($event)" />
    <ng-content />
    @if (sessions().length > 1 || isFiltered()) {
      <button type="button" class="pill" [attr.aria-label]="'filter_activities' | translate" (click)="openFilter($event)">
        <i class="fal fa-filter" aria-hidden="true"></i>
        @if (isFiltered()) {
          <i class="fas fa-circle" aria-hidden="true"></i>
        }
      </button>
    }
  `,
  styleUrls: ['./pill.css', './session-list-bar.component.css'],
})
export class SessionListBarComponent {
  readonly sessions = input.required<ActivitySessionDto[]>();
  readonly showCategories = input.required<boolean>();
  readonly format = model.required<ViewFormat>();
  readonly filter = model.required<ActivityFilterInfo>();

  private readonly popoverService = inject(PopoverService);
  /** The record that the open filter changes; lists on other pages hear of it too. */
  private edited: ActivityFilterInfo | null = null;

  protected readonly isFiltered = computed(() => {
    const { selectedCategory, selectedLanguages, selectedVenue, showOnlyMyAge } = this.filter();
    return showOnlyMyAge || selectedLanguages.length > 0 || !!selectedCategory || !!selectedVenue;
  });

  constructor() {
    this.popoverService.activityInfoSubject.pipe(takeUntilDestroyed()).subscribe((info) => {
      if (info === this.edited) this.filter.set({ ...info });
    });
  }

  protected openFilter(event: Event): void {
    this.edited = { ...this.filter() };
    const languageIds = new Set(this.sessions().flatMap(({ idLanguage }) => idLanguage ?? []));
    void this.popoverService.openActivityFilterDialog(event, this.edited, [...languageIds], this.showCategories());
  }
}
