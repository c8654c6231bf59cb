import { inject, Service } from '@angular/core';
import { ApplicationService } from '@app/core/session/application.service';
import { momentIn } from '@app/core/time/count-down-to';
import type { WorthWhileVoucher } from '@app/models/bookings/worth-while-voucher';
import { NO_AVATAR } from '@app/models/common/enumerations';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { CourseSession } from '@app/models/courses/course-session';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import { BookingVoucher } from '@app/models/payment/booking-voucher';
import type { Resource } from '@app/models/resources/resource';
import {
  NO_STANDING,
  type SessionConfirmation,
  type SessionPlayer,
  type SessionUserInfo,
} from '@app/models/sessions/activity-session';
import { ActivitySessionAttended, type LateCancellation } from '@app/models/sessions/activity-session-attended';
import {
  ActivitySessionOption,
  type EquipmentOption,
  type SessionPaymentData,
} from '@app/models/sessions/activity-session-option';
import { BestBookingOptionType } from '@app/models/sessions/best-booking-option-type';
import { DeletedUserActivitySession } from '@app/models/sessions/deleted-user-activity-session';
import { buildDoorReaders } from '@app/models/sessions/door-reader';
import { LateCancellationType } from '@app/models/sessions/late-cancellation-type';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { FinancialBuilder } from '../finance/financial.builder';

/** Turns the reply of one session into the record that fits the member's standing on it. */
@Service()
export class SessionBuilder {
  private readonly centerPlaces = inject(CenterPlaces);
  private readonly financialBuilder = inject(FinancialBuilder);
  private readonly translateService = inject(TranslateService);

  async buildActivitySessionOptionFromApi(row: Reply, vouchers: WorthWhileVoucher[]): Promise<ActivitySessionOption> {
    // Before anything that takes time.
    const opensAt = momentIn(readNumber(row['seconds_pending_to_can_book']));
    const shared = await this.buildSharedFields(row, vouchers);
    const freePlacesBesidesMember = shared.nCapacity - shared.nInscribed - 1;
    return ActivitySessionOption.of({
      ...shared,
      userInfo: {
        ...shared.userInfo,
        membershipsLimitsExceeded: readFlag(row['user_info']?.memberships_limits_exceeded),
      },
      nGuests: readNumber(row['guests_in_booking']),
      maxGuests: Math.min(readNumber(row['max_guests']), freePlacesBesidesMember),
      firstBookableTimestamp: readText(row['first_bookable_timestamp']),
      opensAt,
      guestPrices: buildGuestPrices(row['guests_prices']),
      specialTermsHtml: readText(row['special_terms']),
      formFields: new CustomFormBuilder().buildBookingFields(row['form']),
      resourceName: readText(row['resource']?.name),
      equipment: this.buildEquipment(row),
      cancelledReason: readText(row['cancelled_reason']),
      cancelledReasonCode: readNumber(row['cancelled_reason_code']),
      paymentData: buildPaymentData(row['user_info']),
      sameTodayAttendingSessions: readList(row['same_today_attending_sessions']).map((session) => ({
        idSession: readNumber(session['id_activity_calendar']),
        name: readText(session['name_activity']),
        startTime: readText(session['start_time']),
      })),
    });
  }

  async buildActivitySessionAttendedFromApi(row: Reply, vouchers: WorthWhileVoucher[]): Promise<ActivitySessionAttended> {
    const { broadcast, conversation, equipment } = row;
    // Before anything that takes time.
    const payBy = momentIn(readNumber(row['time_to_dead']));
    return ActivitySessionAttended.of({
      ...(await this.buildSharedFields(row, vouchers)),
      readers: buildDoorReaders(row['readers']),
      youtubeBroadcastHtml: readText(broadcast?.youtube_insert_html),
      cancelledReason: readText(row['cancelled_reason']),
      cancelledReasonCode: readNumber(row['cancelled_reason_code']),
      timeToDead: readNumber(row['time_to_dead']),
      payBy,
      bookedAtTimestamp: readText(row['booked_at_timestamp']),
      deadTimestamp: readText(row['dead_timestamp']),
      cancelLimitTimestamp: readText(row['can_leave_limit']),
      deposit: readNumber(row['deposit']),
      nGuests: readNumber(row['guests_in_booking']),
      // Unit 0 stands for no preference.
      selectedEquipmentId: readNumber(equipment?.equipment_booked_by_user) || null,
      equipmentName: readText(equipment?.name),
      canCancelStandard: readFlag(row['can_leave']),
      attendance: readFlag(row['attendance']),
      vouchers: readList(row['vouchers']).map((voucher) =>
        BookingVoucher.of({
          idVoucherUser: readNumber(voucher['id_voucher_user']),
          name: readText(voucher['voucher_name']),
          remainingSlots: readNumber(voucher['remaining_slots']),
          neededSlots: readNumber(voucher['needed_slots']),
        }),
      ),
      conversation: {
        id: readNumber(conversation?.id_conversation) || null,
        canIWrite: readFlag(row['can_write_in_conversation']),
        unreadMessages: readNumber(conversation?.unread_messages),
      },
      zoomBroadcastData: {
        id: readText(broadcast?.zoom_broadcast_meeting_id),
        password: readText(broadcast?.zoom_broadcast_password),
        url: readText(broadcast?.zoom_broadcast_url),
      },
      bookingQRs: readList<string>(row['booking_qrs']),
      lateCancellation: this.buildLateCancellation(row),
    });
  }

  async buildCourseSessionFormApi(row: Reply): Promise<CourseSession> {
    const { attending, paid, price, error } = buildUserInfo(row['user_info']);
    return CourseSession.of({
      idSession: readNumber(row['id_activity_calendar']),
      idCourse: readNumber(row['id_activity']),
      name: readText(row['activity_name']),
      description: readText(row['description']),
      featuredImg: readText(row['featured_img']),
      startTimestamp: readText(row['start_timestamp']),
      endTimestamp: readText(row['end_timestamp']),
      trainerName: readText(row['trainer_name']),
      nInscribed: readNumber(row['n_inscribed']),
      nCapacity: readNumber(row['n_capacity']),
      nWaitingList: readNumber(row['n_waiting_list']),
      nCapacityWaitingList: readNumber(row['n_capacity_waiting_list']),
      paidStatus: readNumber(row['paid']),
      price: readNumber(row['price']),
      deposit: readNumber(row['deposit']),
      totalPaid: readNumber(row['total_paid']),
      totalDueToPay: readNumber(row['total_due_to_pay']),
      transactions: this.financialBuilder.buildSessionTransactions(row['transactions']),
      blockedResources: await this.buildBlockedResources(row['blocked_resources']),
      attendance: readFlag(row['attendance']),
      userInfo: { ...NO_STANDING, attending, paid, price, error },
      readers: buildDoorReaders(row['readers']),
      cancelled: readFlag(row['cancelled']),
      cancelledReason: readText(row['cancelled_reason']),
      cancelledReasonCode: readNumber(row['cancelled_reason_code']),
      trainingDescription: readText(row['training_description_html']),
    });
  }

  buildDeletedUserActivitySession(row: Reply): DeletedUserActivitySession {
    return DeletedUserActivitySession.of({
      idSession: readNumber(row['id']),
      name: readText(row['activity_name']),
      startTimestamp: readText(row['start_timestamp']),
      endTimestamp: readText(row['end_timestamp']),
      totalPaid: readNumber(row['total_paid']),
      transactions: this.financialBuilder.buildSessionTransactions(row['transactions']),
      cancelledReasonCode: readNumber(row['deleted_reason']),
      cancelledReasonText: readText(row['deleted_reason_text']),
    });
  }

  /** The users with their names, as far as they show them, then the guests, who have none. */
  buildPlayersFromApi(users: unknown, nInscribed: number): SessionPlayer[] {
    const players = readList(users).map((user) => ({
      fullName: readText(user['name']) || this.translateService.instant('hidden_user'),
      username: readText(user['username']),
      avatar: readText(user['avatar']) || ApplicationService.getCenterLogo(),
    }));
    const nGuests = Math.max(nInscribed - players.length, 0);
    const guests = Array.from({ length: nGuests }, (_, index) => ({
      fullName: `${this.translateService.instant('guest')} ${index + 1}`,
      username: '',
      avatar: NO_AVATAR,
    }));
    return [...players, ...guests];
  }

  /** Whoever builds a list brings the centre's resources: they are read once for all of it, also when that fails. */
  async buildBlockedResources(ids: unknown, resources = this.centerPlaces.getResources()): Promise<Resource[]> {
    const wanted = readList<number | string>(ids);
    if (!wanted.length) return [];
    const known = await firstValueFrom(resources);
    return wanted.flatMap((idWanted) => known?.find(({ id }) => id === Number(idWanted)) ?? []);
  }

  async buildBlockedResourcesNames(ids: unknown, resources?: Observable<Resource[] | null>): Promise<string[]> {
    return (await this.buildBlockedResources(ids, resources)).map(({ name }) => name);
  }

  buildSessionConfirmation(confirmation: Reply | null | undefined): SessionConfirmation | null {
    const hoursBeforeCancel = confirmation?.['hours_before_cancel'] ?? null;
    const minUsers = confirmation?.['min_users_to_confirm'] ?? null;
    if (hoursBeforeCancel === null || minUsers === null) return null;
    return {
      state: readFlag(confirmation?.['state']),
      minUsers: readNumber(minUsers),
      hoursBeforeCancel: readNumber(hoursBeforeCancel),
    };
  }

  /** Where nobody waits for the place, a centre may take a voucher use instead of the payment. */
  buildLateCancellationType(
    type: LateCancellationType,
    nInscribed: number,
    nCapacity: number,
    nWaitingList: number,
    slotOnEmptyWaitingList: boolean,
  ): LateCancellationType {
    const nobodyNeedsPlace = nInscribed < nCapacity || !nWaitingList;
    return slotOnEmptyWaitingList && nobodyNeedsPlace ? LateCancellationType.SLOT : type;
  }

  private async buildSharedFields(row: Reply, worthWhileVouchers: WorthWhileVoucher[]) {
    const nInscribed = readNumber(row['n_inscribed']);
    const price = readNumber(row['price']);
    return {
      idSession: readNumber(row['id_activity_calendar']),
      idActivity: readNumber(row['id_activity']),
      idWod: readNumber(row['id_wod']) || null,
      name: readText(row['activity_name']),
      trainingDescriptionHtml: readText(row['training_description_html']),
      description: readText(row['description']),
      startTimestamp: readText(row['start_timestamp']),
      endTimestamp: readText(row['end_timestamp']),
      trainerName: readText(row['trainer_name']),
      nInscribed,
      nCapacity: readNumber(row['n_capacity']),
      nWaitingList: readNumber(row['n_waiting_list']),
      nCapacityWaitingList: readNumber(row['n_capacity_waiting_list']),
      autoPayWithVoucher: readFlag(row['auto_pay_with_voucher']),
      paidStatus: readNumber(row['paid']),
      price,
      priceBefDis: price,
      totalPaid: readNumber(row['total_paid']),
      totalDueToPay: readNumber(row['total_due_to_pay']),
      secondsLimitToBook: readNumber(row['seconds_pending_to_can_book']),
      isCancelled: readFlag(row['cancelled']),
      transactions: this.financialBuilder.buildSessionTransactions(row['transactions']),
      blockedResources: await this.buildBlockedResources(row['blocked_resources']),
      worthWhileVouchers,
      userInfo: buildUserInfo(row['user_info']),
      confirmation: this.buildSessionConfirmation(row['confirmation']),
      attendingUsers: this.buildPlayersFromApi(row['users_inscribed'], nInscribed),
      activityAllowShowAttendingUsers: readFlag(row['show_inscribed_users']),
      featuredImg: readText(row['featured_img']),
    };
  }

  private buildEquipment({ equipment, resource }: Reply): EquipmentOption[] {
    if (readNumber(equipment?.quantity) <= 0) return [];
    const booked = readList<number | string>(equipment.booked).map(Number);
    const units = Array.from({ length: readNumber(resource?.quantity) }, (_, index) => index + 1);
    return [
      { id: 0, text: this.translateService.instant('noPreference'), booked: false },
      ...units.map((unit) => ({ id: unit, text: String(unit), booked: booked.includes(unit) })),
    ];
  }

  private buildLateCancellation(row: Reply): LateCancellation | null {
    const rules: Reply | null = row['late_cancellations'] ?? null;
    if (!rules) return null;
    const slotOnEmptyWaitingList = readFlag(rules['allow_cancellation_using_slot_on_empty_waiting_list']);
    return {
      allowCancellationUsingSlotOnEmptyWaitingList: slotOnEmptyWaitingList,
      canCancel: readFlag(rules['can_cancel']),
      price: readNumber(rules['price']),
      type: this.buildLateCancellationType(
        readNumber(rules['type']),
        readNumber(row['n_inscribed']),
        readNumber(row['n_capacity']),
        readNumber(row['n_waiting_list']),
        slotOnEmptyWaitingList,
      ),
    };
  }
}

function buildUserInfo(info: Reply | null | undefined): SessionUserInfo {
  return {
    attending: readFlag(info?.['user_attending']),
    waiting: readFlag(info?.['user_waiting']),
    canJoin: readFlag(info?.['can_join']),
    joinAsNormalUser: readFlag(info?.['join_as_normal_user']),
    paid: readNumber(info?.['paid']),
    price: readNumber(info?.['price']),
    error: readNumber(info?.['errors']),
  };
}

/** A list, or an object keyed by the guest's number. */
function buildGuestPrices(prices: unknown): number[] {
  return Object.values(prices ?? {})
    .filter((price) => price !== null && price !== undefined)
    .map((price) => readNumber(price));
}

function buildPaymentData(info: Reply | null | undefined): SessionPaymentData {
  const best = info?.['best_booking_option'];
  return {
    bestOption: readNumber(best?.type, BestBookingOptionType.PAYMENT),
    idMembership: readNumber(best?.membershipId) || null,
    vouchers: readList(info?.['vouchers']).map((voucher) => ({
      id: readNumber(voucher['id_voucher']),
      idVoucherUser: readNumber(voucher['id_voucher_user']),
      name: readText(voucher['voucher_name']),
      neededSlots: readNumber(voucher['needed_slots']),
      remainingSlots: readNumber(voucher['remaining_slots']),
      totalSlots: readNumber(voucher['n_slots']),
    })),
  };
}
