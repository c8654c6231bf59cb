import { inject, Service } from '@angular/core';
import { readCode, readList, readNumber, readRecord, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import {
  ResourceBookedStatus,
  ResourceScheduleOption,
  ResourceUnavailableReason,
  type ResourceOptions,
  type ResourceSchedule,
  type ResourceSlot,
} from '@app/models/resources/resource-schedule';
import { BookingBuilder } from '../bookings/booking.builder';

/** What of a category can be booked, and when. */
@Service()
export class ResourceScheduleBuilder {
  private readonly bookingBuilder = inject(BookingBuilder);

  buildResourceSchedule(schedule: Reply): ResourceSchedule {
    if (!Array.isArray(schedule['schedule'])) return { hasDurations: false, durations: [], slots: buildSlots(schedule['slots']) };
    const durations = readList(schedule['schedule']).map((entry) => ({
      id: readNumber(entry['slotId']),
      time: readNumber(entry['duration']),
      name: `${readText(entry['name'])} - ${readText(entry['duration'])} mins.`,
      slots: buildSlots(entry['slots']),
    }));
    return { hasDurations: true, durations, slots: [] };
  }

  buildResourceOptions(data: Reply): ResourceOptions {
    const resourceOptions = readList(data['facilities']).map((facility) => {
      const partly = readRecord(facility['partially_booked_timestamps']);
      return ResourceScheduleOption.of({
        id: readNumber(facility['id_facility']),
        name: readText(facility['name']),
        editUsersLimitTimestamp: readText(facility['edit_users_limit_timestamp']),
        price: readNumber(facility['price']),
        worthWhileVouchers: this.bookingBuilder.buildWorthWhileVouchers(facility['worthwhile_vouchers']),
        unavailableReason: readUnavailableReason(facility['unavailable_reason']),
        idBooking: readNumber(facility['id_booking']) || null,
        partiallyBookedTimestamps: partly && {
          startTimestamp: readText(partly['start_time']),
          endTimestamp: readText(partly['end_time']),
        },
      });
    });
    return { resourceOptions, availableDate: readText(data['available_date']) || null };
  }
}

/** A reason that this version doesn't know is one all the same. */
function readUnavailableReason(value: unknown): ResourceUnavailableReason | null {
  return readNumber(value) ? readCode(ResourceUnavailableReason, value, ResourceUnavailableReason.RESOURCE_NOT_AVAILABLE) : null;
}

function buildSlots(list: unknown): ResourceSlot[] {
  return readList(list).map((slot) => ({
    date: readText(slot['date']),
    from: readText(slot['from']),
    to: readText(slot['to']),
    totalResourcesAvailable: readNumber(slot['available']),
    totalResources: readNumber(slot['total']),
    bookedStatus: readCode(ResourceBookedStatus, slot['facility_booked_by_user'], ResourceBookedStatus.NOTHING),
  }));
}
