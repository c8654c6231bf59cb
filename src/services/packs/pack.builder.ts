import { inject, Service } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { BookingType } from '@app/models/bookings/booking-type';
import { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { parseDate } from '@app/models/common/parse-date';
import { isPresent, readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { PACK_DEFAULT_IMAGE, PackPriceMode, type Pack } from '@app/models/packs/pack';
import type { PackActivityItem, PackResourceItem } from '@app/models/packs/pack-availability';
import { PackBooking } from '@app/models/packs/pack-booking';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { restOf, sumOf } from '@app/models/payment/amount';

@Service()
export class PackBuilder {
  private readonly datesService = inject(DatesService);

  buildPacks(list: unknown): Pack[] {
    return readList(list)
      .map((entry) => this.buildPack(entry))
      .filter((pack) => pack !== null);
  }

  /** Null for an entry without one of the lists that make up a pack. */
  buildPack(entry: Reply | null | undefined): Pack | null {
    const groups: unknown[] = [entry?.['facilities_categories'], entry?.['activities'], entry?.['pos_items']];
    if (!entry || !groups.every(Array.isArray)) return null;
    const minUsers = readNumber(entry['min_users']);
    const maxUsers = readNumber(entry['max_users']);
    return {
      id: readNumber(entry['id']),
      idCategory: readNumber(entry['id_category']),
      name: readText(entry['name']),
      minUsers,
      maxUsers,
      isDepositAllowed: readFlag(entry['allow_deposit']),
      depositPercentage: readNumber(entry['deposit_percentage']),
      description: readText(entry['description']),
      image: readText(entry['image']),
      minPrice: sumOfGroups(groups, minUsers, Math.min),
      maxPrice: sumOfGroups(groups, maxUsers, Math.max),
      duration: readText(entry['approx_duration']),
      posItems: readList(entry['pos_items']).map((item) => ({
        id: readNumber(item['id_item']),
        price: readNumber(item['price']),
        priceMode: readNumber(item['price_per_user_or_total_price']),
        name: readText(item['name']),
        image: readText(item['image']) || PACK_DEFAULT_IMAGE,
        quantity: null,
      })),
      availableBookings: [...readList(entry['activities']), ...readList(entry['facilities_categories'])].map((item) => ({
        id: readNumber(item['id_activity'] || item['id_facility']),
        price: readNumber(item['price']),
        priceMode: readNumber(item['price_per_user_or_total_price']),
        name: readText(item['name']),
        categoryName: readText(item['category_name']),
        type: isPresent(item['id_activity']) ? PackBookingDataType.ACTIVITY : PackBookingDataType.RESOURCE,
        description: readText(item['description']),
      })),
    };
  }

  /** The activities with the sessions that still have places. */
  buildActivityItem(activities: unknown, participants: number): PackActivityItem[] {
    return readList(activities)
      .map((activity) => ({
        id: readNumber(activity['id_activity']),
        name: readText(activity['activity_name']),
        activityData: readList(activity['activities_calendar'])
          .map((session) => ({
            id: readNumber(session['id_activity_calendar']),
            startTime: readText(session['start_time']),
            endTime: readText(session['end_time']),
            availableUsers: Math.min(participants, readNumber(session['available_users'])),
          }))
          .filter(({ availableUsers }) => availableUsers > 0),
      }))
      .filter(({ activityData }) => activityData.length > 0);
  }

  /** Every category with its resources that have a free hour; one without any tells that the day is full. */
  buildResourceItem(categories: unknown, participants: number): PackResourceItem[] {
    return readList(categories).map((category) => ({
      idCategory: readNumber(category['id_category_facility']),
      categoryName: readText(category['name']),
      availableUsers: participants,
      bookingData: readList(category['facilities'])
        .map((resource) => ({
          id: readNumber(resource['id_facility']),
          availableHours: readList<string>(resource['available_hours']),
          duration: readNumber(resource['duration']),
          name: readText(resource['name_facility']),
        }))
        .filter(({ availableHours }) => availableHours.length > 0),
    }));
  }

  buildPackBooking(entry: Reply): PackBooking {
    const items: Reply = entry['items'] ?? {};
    return PackBooking.of({
      id: readNumber(entry['id']),
      idPack: readNumber(entry['id_pack']),
      name: readText(entry['name']),
      status: readNumber(entry['paid_status']),
      date: readText(entry['date']),
      startTime: readText(entry['start_time']),
      endTime: readText(entry['end_time']),
      users: readNumber(entry['num_users']),
      price: readNumber(entry['amount']),
      amountPaid: readNumber(entry['amount_paid']),
      bookingInfo: [...readList(items['activities']), ...readList(items['bookings'])].map((item) => ({
        id: readNumber(item['id_activity_calendar'] || item['id']),
        name: readText(item['activity_name'] || item['facility_name']),
        startTime: readText(item['start_time']),
        endTime: readText(item['end_time']),
        users: readNumber(item['num_users']),
        type: isPresent(item['id_activity_calendar']) ? PackBookingDataType.ACTIVITY : PackBookingDataType.RESOURCE,
        priceMode: readNumber(item['price_type']),
      })),
      posItems: readList(items['pos_items']).map((item) => ({
        id: readNumber(item['id_item']),
        name: readText(item['name']),
        price: readNumber(item['amount']),
        priceMode: readNumber(item['price_type']),
        quantity: readNumber(item['quantity']),
        image: readText(item['image']) || PACK_DEFAULT_IMAGE,
      })),
      isDeleted: readFlag(entry['deleted']),
    });
  }

  buildPackBookings(list: unknown): PackBooking[] {
    return readList(list).map((entry) => this.buildPackBooking(entry));
  }

  async buildUpcomingPackBookings(packBookings: readonly PackBooking[]): Promise<UpcomingBooking[]> {
    const now = await this.datesService.getCenterCurrentDateTime();
    return packBookings
      .map((booking) =>
        UpcomingBooking.of({
          id: booking.id,
          name: booking.name,
          startDate: `${booking.date} ${booking.startTime}`,
          timeOrEndDate: `${booking.startTime} - ${booking.endTime}`,
          type: BookingType.PACK,
          price: restOf(booking.price, booking.amountPaid) || booking.price,
          status: booking.status,
        }),
      )
      .filter(({ startDate }) => parseDate(startDate) > now);
  }
}

/** The cheapest or the dearest item of each group, added up. */
function sumOfGroups(groups: unknown[], users: number, choose: (...prices: number[]) => number): number {
  return sumOf(groups, (group) => {
    const prices = readList(group).map((item) => {
      const price = readNumber(item['price']);
      return readNumber(item['price_per_user_or_total_price']) === PackPriceMode.PER_USER ? price * users : price;
    });
    return prices.length > 0 ? choose(...prices) : 0;
  });
}
