import { Component, computed, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import type { NewResourceBookingParams } from '@app/models/resources/new-resource-booking-params';
import { type ResourceScheduleOption, ResourceUnavailableReason } from '@app/models/resources/resource-schedule';
import { ResourcesService } from '@app/services/resources/resources.service';
import type { TextRowDto } from '@app/shared/components/rows/text-row-dto';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';

const REASON_KEYS: Readonly<Record<ResourceUnavailableReason, string>> = {
  [ResourceUnavailableReason.RESOURCE_OCCUPIED]: 'busySlot',
  [ResourceUnavailableReason.RESOURCE_NOT_AVAILABLE]: 'not_available_yet',
  [ResourceUnavailableReason.RESOURCE_CLOSED]: 'closed',
};

/** The resources of one slot: what each costs, or why it can't be had. */
@Component({
  selector: 'app-select-booking-resource',
  imports: [SharedComponentsModule],
  templateUrl: './select-booking-resource.page.html',
})
export class SelectBookingResourcePage {
  private readonly datesService = inject(DatesService);
  private readonly resourcesService = inject(ResourcesService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);

  private readonly state = pageState('selectResourceParams');

  protected readonly slot = computed(() => this.state()?.selectResourceParams);
  protected readonly resources = load({
    params: this.slot,
    ask: (slot) => this.resourcesService.getResourcesSchedule(slot),
  });
  protected readonly rows = computed(() =>
    (this.resources.value()?.resourceOptions ?? []).map((resource) => ({ resource, text: this.buildRow(resource) })),
  );

  /** When a resource is taken for a part of the slot. */
  protected readonly partlyBookedText = computed(() =>
    this.rows()
      .flatMap(({ resource }) =>
        resource.partiallyBookedTimestamps ? [{ ...resource.partiallyBookedTimestamps, name: resource.name }] : [],
      )
      .map(({ endTimestamp, name, startTimestamp }, index) =>
        this.translateService.instant(index === 0 ? 'bookedResource' : 'bookedResourceShort', {
          resource: name,
          startTime: this.datesService.getTimeInHoursMinutes(startTimestamp),
          endTime: this.datesService.getTimeInHoursMinutes(endTimestamp),
        }),
      )
      .join(', '),
  );
  /** From when on the slot can be booked. */
  protected readonly availableDateText = computed(() => {
    const date = this.resources.value()?.availableDate;
    if (!date) return '';
    return this.translateService.instant('unavailableBookingsText', {
      date: this.datesService.getShortDateWithWeekday(date),
      time: this.datesService.getTimeInHoursMinutes(date),
    });
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Select resource');
  }

  protected choose(resource: ResourceScheduleOption): void {
    const slot = this.slot();
    if (!slot || !resource.canBeOpened()) return;
    if (resource.unavailableReason !== null) {
      this.routingService.goToResourceBookingView(resource.idBooking);
      return;
    }
    const params: NewResourceBookingParams = {
      idUser: this.sessionService.getMyIds().idUser,
      idCategory: slot.idCategory,
      idResource: resource.id,
      startTimestamp: `${slot.date} ${slot.from}`,
      endTimestamp: `${slot.date} ${slot.to}`,
      editUsersLimitTimestamp: resource.editUsersLimitTimestamp,
      idCalendarSlot: slot.idCalendarSlot,
      resourceName: resource.name,
      categoryName: slot.categoryName,
      worthWhileVouchers: resource.worthWhileVouchers,
    };
    this.routingService.goToResourceBookingView(null, params);
  }

  private buildRow(resource: ResourceScheduleOption): TextRowDto {
    const { idBooking, name, partiallyBookedTimestamps, price, unavailableReason } = resource;
    const reason = resource.hasPrice() ? null : unavailableReason;
    const isTaken = reason !== null && reason !== ResourceUnavailableReason.RESOURCE_NOT_AVAILABLE;
    const stateKey = idBooking ? 'slot_booked' : partiallyBookedTimestamps ? 'partly_taken' : '';
    return {
      title: name,
      titleIcon: 'fal fa-map-marker-alt',
      titleClass: resource.canBeOpened() ? 'resource__p' : 'unavailable__p',
      littleIcon: partiallyBookedTimestamps ? 'fal fa-seal-exclamation' : '',
      circleIcon: idBooking ? 'fas fa-check' : '',
      circleIconBackground: idBooking ? 'green__background' : '',
      badgeText: reason === null ? String(price) : this.translateService.instant(REASON_KEYS[reason]),
      badgeColor: isTaken ? 'dark-blue__background' : 'light-grey__background',
      isPriceBadge: reason === null,
      showArrow: resource.canBeOpened(),
      hiddenText: stateKey && this.translateService.instant(stateKey),
    };
  }
}
