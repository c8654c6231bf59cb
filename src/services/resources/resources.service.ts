import { inject, Service } from '@angular/core';
import { BOOKED_ON } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { isSentQuietly } from '@app/core/loading/changes';
import { DatesService } from '@app/core/time/dates.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { readNumber } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import { replyError } from '@app/models/common/reply-error';
import { DONE, NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { NewResourceBookingParams } from '@app/models/resources/new-resource-booking-params';
import type { Resource } from '@app/models/resources/resource';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import type { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceOptions, ResourceSchedule, SelectResourceParams } from '@app/models/resources/resource-schedule';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { TranslateService } from '@ngx-translate/core';
import { defer, firstValueFrom, map, type Observable } from 'rxjs';
import { BookingCategoriesService, onlyAvailableOnline } from '../bookings/booking-categories.service';
import { ResourceBookingBuilder } from './resource-booking.builder';
import { ResourceScheduleBuilder } from './resource-schedule.builder';

/** A booking that was just made. */
export interface NewBooking {
  idBooking: number;
  /** Seconds left to pay it; 0 without a limit. */
  timeToDead: number;
}

export interface ResourceResult extends UseCaseResult {
  made?: NewBooking;
}

/** The centre's courts and rooms: when they are free, at what price, and the members' bookings of them. */
@Service()
export class ResourcesService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bookingCategoriesService = inject(BookingCategoriesService);
  private readonly centerPlaces = inject(CenterPlaces);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly resourceBookingBuilder = inject(ResourceBookingBuilder);
  private readonly resourceScheduleBuilder = inject(ResourceScheduleBuilder);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** Null without an answer. */
  async getResourceCategories(online = false): Promise<ResourceCategory[] | null> {
    const categories = await this.bookingCategoriesService.getResourceCategories();
    return categories && online ? onlyAvailableOnline(categories) : categories;
  }

  /** Also one that the centre has added since the categories were kept on the device. */
  async getResourceCategory(idCategory: number): Promise<ResourceCategory | null> {
    const isWanted = ({ id }: ResourceCategory) => id === idCategory;
    const known = (await this.getResourceCategories())?.find(isWanted);
    return known ?? (await this.bookingCategoriesService.loadAll())?.resources.find(isWanted) ?? null;
  }

  getResources(onlyOnline = false): Observable<Resource[] | null> {
    return this.centerPlaces
      .getResources()
      .pipe(map((resources) => (onlyOnline ? resources && onlyAvailableOnline(resources) : resources)));
  }

  async getResourceImg(idResource: number): Promise<string> {
    const resources = await firstValueFrom(this.getResources(true));
    return resources?.find(({ id }) => id === idResource)?.featuredImg ?? '';
  }

  getSchedule(idCategory: number, date: Date): Observable<ResourceSchedule | null> {
    const params = { id_category: idCategory, date: this.authService.getApiCallDateFormat(date) };
    return this.authService.callAsMember(this.apiRoutes.getScheduleUrl(), params).pipe(
      map((reply) => {
        const schedule = replyData(reply)?.['schedule_with_all_category_slots'];
        return schedule ? this.resourceScheduleBuilder.buildResourceSchedule(schedule) : null;
      }),
    );
  }

  /** The resources of a slot. */
  getResourcesSchedule({
    idCategory,
    date,
    from,
    to,
    idCalendarSlot,
  }: Pick<SelectResourceParams, 'idCategory' | 'date' | 'from' | 'to' | 'idCalendarSlot'>): Observable<ResourceOptions | null> {
    const params = { id_category: idCategory, date, from, to, id_calendar_slot: idCalendarSlot };
    return this.authService
      .callAsMember(this.apiRoutes.getFacilitiesScheduleUrl(), params)
      .pipe(map(withData((data) => this.resourceScheduleBuilder.buildResourceOptions(data))));
  }

  /** What a slot costs the member; a refusal is told in a dialog. */
  getBookingConditions(
    slot: NewResourceBookingParams,
    member: Parameters<ResourceBookingBuilder['buildResourceBookingOptionFromApi']>[1],
  ): Observable<ResourceBookingOption | null> {
    return this.askConditions(slot).pipe(
      map((conditions) => conditions && this.resourceBookingBuilder.buildResourceBookingOptionFromApi(conditions, member, slot)),
    );
  }

  /** What another player would pay. 0 is a price. */
  getUserPriceForBooking(slot: NewResourceBookingParams): Observable<number | null> {
    return withLoader(this.loaderService, this.askConditions(slot)).pipe(
      map((conditions) => conditions && readNumber(conditions['personal_price'])),
    );
  }

  getGuestConditions(
    idCategory: number,
    {
      idResource,
      startTimestamp,
      endTimestamp,
    }: Pick<NewResourceBookingParams, 'idResource' | 'startTimestamp' | 'endTimestamp'>,
  ): Observable<number | null> {
    const params = (ids: MyIds) => ({
      ...asAuthor(ids),
      id_category: idCategory,
      id_facility: idResource,
      start_timestamp: startTimestamp,
      end_timestamp: endTimestamp,
    });
    return defer(() => {
      const isQuiet = isSentQuietly();
      return this.authService.callAsMember(this.apiRoutes.getGuestConditionsForResourceBooking(), params).pipe(
        map((reply) => {
          const data = replyData(reply);
          if (data) return readNumber(data['personal_price']);
          if (reply && !isQuiet) this.toasterService.showErrorMessage();
          return null;
        }),
      );
    });
  }

  book(idCategory: number, option: ResourceBookingOption, formValues: ApiParams): Promise<Sent<ResourceResult>> {
    const { discount, endTimestamp, idCalendarSlot, idResource, nGuests, startTimestamp, usersOnBooking } = option;
    const params = (ids: MyIds): ApiParams => ({
      ...asAuthor(ids),
      id_category: idCategory,
      id_facility: idResource,
      date: this.datesService.getYearMonthDateNumericFormat(startTimestamp),
      from: this.datesService.getTimeInHoursMinutes(startTimestamp),
      to: this.datesService.getTimeInHoursMinutes(endTimestamp),
      booked_on: BOOKED_ON,
      ...Object.fromEntries(
        usersOnBooking.flatMap(({ idUser }, row) => [
          [`users_on_booking[${row}][id_user]`, idUser],
          [`users_on_booking[${row}][n_guests]`, idUser === ids.idUser ? nGuests : 0],
        ]),
      ),
      ...formValues,
      disCode: discount?.id,
      id_calendar_slot: idCalendarSlot,
    });
    return this.authService.send(this.apiRoutes.bookResourceUrl(), params, {
      errors: 'error.setBooking.',
      read: ({ booking_data: booking }) => {
        const idBooking = readNumber(booking?.id_booking);
        return idBooking ? { ...DONE, made: { idBooking, timeToDead: readNumber(booking.time_to_dead) } } : NO_ANSWER;
      },
    });
  }

  getBooking(idBooking: number): Observable<ResourceBookingAttended | null> {
    return this.authService.callAsMember(this.apiRoutes.getResourceBookingUrl(), { id_booking: idBooking }).pipe(
      map((reply) => {
        const error = reply && replyError(reply);
        if (error) this.toasterService.showErrorMessage(`error.getBooking.${error}`);
        if (!reply || error) return null;
        const booking: Reply | undefined = reply['data']?.booking?.[0];
        return booking ? this.resourceBookingBuilder.buildResourceBookingAttendedFromApi(booking) : null;
      }),
    );
  }

  private askConditions(slot: NewResourceBookingParams): Observable<Reply | null> {
    const params = (ids: MyIds) => ({
      ...asAuthor(ids),
      id_user: slot.idUser,
      id_category: slot.idCategory,
      id_facility: slot.idResource,
      start_timestamp: slot.startTimestamp,
      end_timestamp: slot.endTimestamp,
    });
    return this.authService.callAsMember(this.apiRoutes.getUserConditionsForResourceBooking(), params).pipe(
      map((reply) => {
        const error = reply && replyError(reply);
        if (error) {
          const key = `error.setBooking.${error}`;
          const shownKey = this.utilitiesService.checkTranslationExists(key) ? key : 'error.8';
          void this.dialogService.showErrorMessage(this.translateService.instant(shownKey));
        }
        return replyData(reply);
      }),
    );
  }
}
