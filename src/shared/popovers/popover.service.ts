/*
 * Creates popovers around components that are imported when first needed, and holds the subjects
 * through which choices travel while a popover is open. The three list methods hand the created
 * popover back to the caller, who presents it and waits for its result. The two filter methods
 * present it themselves and return nothing, because their choices arrive through the subjects.
 */
import { inject, Service, type Type } from '@angular/core';
import { PopoverController } from '@app/core/overlays/popover-controller';
import { Subject } from 'rxjs';
import type { LanguageId } from '@app/models/center/language';
import type { CheckboxItem } from '../components/lists/checkbox-item';
import type { PopoverRowElement } from '../components/lists/popover-row-element';
import type { PopoverRecordRowElement } from '../components/web/popover-record-row-element';
import type { ActivityFilterInfo } from './activity-filter-info';
import type { CourseFilterInfo } from './course-filter-info';

/**
 * Grows with the root line height but leaves a margin on narrow screens.
 */
const FILTER_WIDTH = 'min(20rlh, 90vw)';

/** Opens popovers beside the tapped element, and publishes each choice while they are open. */
@Service()
export class PopoverService {
  private readonly popoverController = inject(PopoverController);

  /**
   * These are plain Subjects without a stored value: a page must subscribe before the first choice
   * is made, or it misses that choice. They belong to the service and not to one popover, so a
   * page should also unsubscribe when it is done.
   */
  readonly checkedItemIdsSubject = new Subject<number[]>();
  readonly checkedItemStringIdsSubject = new Subject<string[]>();
  readonly courseInfoSubject = new Subject<CourseFilterInfo>();
  readonly activityInfoSubject = new Subject<ActivityFilterInfo>();

  /** Closes with the type of the tapped row. */
  async createStandardActionList(elements: PopoverRowElement<unknown>[], event: Event): Promise<HTMLIonPopoverElement> {
    const { PopoverRowComponent } = await import('../components/lists/popover-row.component');
    return this.create(PopoverRowComponent, { elements }, event);
  }

  /**
   * Callers with numeric ids can leave out the last two arguments. Those with text ids pass their
   * list in checkedItemStringIds and set idsAreString.
   */
  async createCheckBoxActionList(
    event: Event,
    items: CheckboxItem[],
    checkedItemIds: number[],
    checkedItemStringIds: string[] = [],
    idsAreString = false,
  ): Promise<HTMLIonPopoverElement> {
    const { CheckboxListComponent } = await import('../components/lists/checkbox-list.component');
    return this.create(CheckboxListComponent, { items, checkedItemIds, checkedItemStringIds, idsAreString }, event);
  }

  /** Closes with the id of the tapped row. */
  async createRecordsActionList(elements: PopoverRecordRowElement[], event: Event): Promise<HTMLIonPopoverElement> {
    const { PopoverRecordRowComponent } = await import('../components/web/popover-record-row.component');
    return this.create(PopoverRecordRowComponent, { elements }, event);
  }

  async openCourseFilterDialog(event: Event, courseFilterInfo: CourseFilterInfo): Promise<void> {
    // The filter component imports this service, so a static import here would close a circle
    // between the two files.
    const { CourseListFilterComponent } = await import('./course-list-filter.component');
    await this.openFilter('filter_courses', CourseListFilterComponent, { courseFilterInfo }, event);
  }

  /**
   * The record is passed on as it is, not copied, because the popover writes the choices into it.
   */
  async openActivityFilterDialog(
    event: Event,
    activityFilterInfo: ActivityFilterInfo,
    languageIds: LanguageId[],
    showCategories = true,
  ): Promise<void> {
    const { ActivityListFilterComponent } = await import('./activity-list-filter.component');
    // The keys must match the input names of the component, which nothing checks here since the
    // props are typed as a plain object.
    const componentProps = { activityFilterInfo, showCategories, languageIds };
    await this.openFilter('filter_activities', ActivityListFilterComponent, componentProps, event);
  }

  /**
   * The settings common to all popovers. The lists share the default title, and the filters bring
   * their own.
   */
  private create(
    component: Type<unknown>,
    componentProps: object,
    event: Event,
    titleKey = 'choose_option',
  ): Promise<HTMLIonPopoverElement> {
    return this.popoverController.create({
      titleKey,
      component,
      componentProps,
      event,
      translucent: true,
      mode: 'md',
      backdropDismiss: true,
    });
  }

  /**
   * Resolves once the popover has been presented, not when it closes, so callers cannot wait here
   * for the final filter.
   */
  private async openFilter(titleKey: string, component: Type<unknown>, componentProps: object, event: Event): Promise<void> {
    const popover = await this.create(component, componentProps, event, titleKey);
    // Set before present, so that the popover already opens at its final width.
    popover.style.setProperty('--width', FILTER_WIDTH);
    await popover.present();
  }
}
