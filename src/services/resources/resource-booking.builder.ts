/*
 * Builds a resource booking in its two stages: an option that can still be booked, made from the
 * chosen slot, the member and the server's conditions, and an existing booking, read from one
 * reply. For the latter, BookingBuilder supplies players and vouchers and FinancialBuilder the
 * transactions, while the session tells who the member is, so that their share can be added up.
 * Missing parts of a reply turn into defaults, so even an empty reply can be read. Nothing is kept
 * between calls.
 */
import { inject, Service } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { UserDetails } from '@app/models/accounts/user-details';
import { belongsToMember } from '@app/models/bookings/user-on-booking';
import { readFlag, readList, readNumber, readRecord, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { sumOf } from '@app/models/payment/amount';
import { BookingVoucher } from '@app/models/payment/booking-voucher';
import { PaidStatus } from '@app/models/payment/paid-status';
import { buildPaymentCountdown } from '@app/models/payment/payment-countdown';
import type { NewResourceBookingParams } from '@app/models/resources/new-resource-booking-params';
import { ResourceBookingAttended, type LightData } from '@app/models/resources/resource-booking-attended';
import { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import { buildDoorReaders } from '@app/models/sessions/door-reader';
import { BookingBuilder } from '../bookings/booking.builder';
import { FinancialBuilder } from '../finance/financial.builder';

@Service()
export class ResourceBookingBuilder {
  private readonly bookingBuilder = inject(BookingBuilder);
  private readonly financialBuilder = inject(FinancialBuilder);
  private readonly sessionService = inject(LoggedSessionService);

  /** The slot that the member chose, with the conditions that the server gives for it. */
  buildResourceBookingOptionFromApi(
    conditions: Reply,
    member: Pick<UserDetails, 'idUser' | 'fullName' | 'avatar'>,
    slot: NewResourceBookingParams,
  ): ResourceBookingOption {
    // Fills both price and priceBefDis, which start out equal. A discount then lowers the price:
    // 30 becomes 27 with ten percent off.
    const price = readNumber(conditions['total_price']);
    // The member's own amount, kept apart from the total. It is used as price and as amount due,
    // in userInfo and again for the one player, and these have to agree.
    const personalPrice = readNumber(conditions['personal_price']);
    // Place and times are those of the slot, while the prices and the right to book come from the
    // conditions. Optional fields of the slot become '', [] or null, so the option holds no
    // undefined. The member is entered as the first player and as their own host, the same form in
    // which a reply lists a member who pays for themself.
    return ResourceBookingOption.of({
      idResource: slot.idResource,
      categoryName: slot.categoryName ?? '',
      resourceName: slot.resourceName ?? '',
      resourceDescription: readText(conditions['resource_description']),
      startTimestamp: slot.startTimestamp,
      endTimestamp: slot.endTimestamp,
      editUsersLimitTimestamp: slot.editUsersLimitTimestamp,
      price,
      priceBefDis: price,
      userInfo: {
        attending: false,
        canJoin: readFlag(conditions['can_book']),
        paid: PaidStatus.NOT_APPLICABLE,
        price: personalPrice,
        personalPrice,
        totalPaid: 0,
        totalDueToPay: personalPrice,
      },
      usersOnBooking: [
        {
          idUser: member.idUser,
          hostedBy: member.idUser,
          fullName: member.fullName,
          avatar: member.avatar,
          price: personalPrice,
          totalDueToPay: personalPrice,
          totalPaid: readNumber(conditions['total_paid']),
          paidStatus: PaidStatus.NOT_APPLICABLE,
          willBePaid: false,
        },
      ],
      worthWhileVouchers: slot.worthWhileVouchers ?? [],
      idCalendarSlot: slot.idCalendarSlot ?? null,
    });
  }

  /**
   * The reply speaks of a facility where the models speak of a resource, so idResource comes from
   * id_facility and idCategory from id_category_facility. Unlike an option, the booking is one the
   * member already attends, which fixes attending as true and canJoin as false.
   */
  buildResourceBookingAttendedFromApi(booking: Reply): ResourceBookingAttended {
    // Comes from the session because id_user in the reply is the owner of the booking, who can be
    // somebody else. It is read at each call, so it belongs to whoever is signed in at that time.
    const idMember = this.sessionService.getMyIds().idUser;
    // Built once and used twice, as the list of players and as the basis of the member's sum, so
    // both rest on the same amounts.
    const players = this.bookingBuilder.buildPlayers(booking, idMember);
    // The empty object lets the reads below give 0 when the reply has no part for the member,
    // where reading from undefined would throw.
    const part: Reply = booking['part_of_user'] ?? {};
    // There are three amounts due: totalDueToPay of the booking and that of userInfo are taken
    // from the reply, while myTotalDueToPay is added up here over the players who belong to the
    // member, guests included. Three players at 3.70 give 11.1, and a player with another host is
    // left out. In userInfo, price and personalPrice both come from the price of the member's
    // part.
    return ResourceBookingAttended.of({
      idResource: readNumber(booking['id_facility']),
      categoryName: readText(booking['category_name']),
      resourceName: readText(booking['facility_name']),
      resourceDescription: readText(booking['resource_description']),
      startTimestamp: readText(booking['start_timestamp']),
      endTimestamp: readText(booking['end_timestamp']),
      editUsersLimitTimestamp: readText(booking['edit_users_limit_timestamp']),
      price: readNumber(booking['price']),
      priceBefDis: readNumber(booking['price_befdis']),
      paidStatus: readNumber(booking['paid']),
      userInfo: {
        attending: true,
        canJoin: false,
        paid: readNumber(part['paid']),
        price: readNumber(part['price']),
        personalPrice: readNumber(part['price']),
        totalPaid: readNumber(part['total_paid']),
        totalDueToPay: readNumber(part['total_due_to_pay']),
      },
      usersOnBooking: players,
      worthWhileVouchers: this.bookingBuilder.buildWorthWhileVouchers(booking['worthwhile_vouchers']),
      idBooking: readNumber(booking['id_booking']),
      idCategory: readNumber(booking['id_category_facility']),
      ownerIdUser: readNumber(booking['id_user']),
      viewCountdown: buildPaymentCountdown(booking),
      totalPaid: readNumber(booking['total_paid']),
      canEditUsers: readFlag(booking['can_edit_users']),
      canBeDeleted: readFlag(booking['can_be_deleted']),
      canBeDeletedUntil: readText(booking['can_be_deleted_until']),
      totalDueToPay: readNumber(booking['total_due_to_pay']),
      myTotalDueToPay: sumOf(
        players.filter((player) => belongsToMember(player, idMember)),
        (player) => player.totalDueToPay,
      ),
      deposit: readNumber(booking['deposit']),
      transactions: this.financialBuilder.buildSessionTransactions(booking['transactions']),
      vouchers: readList(booking['vouchers']).map((voucher) =>
        BookingVoucher.of({
          idVoucherUser: readNumber(voucher['id_voucher_user']),
          name: readText(voucher['voucher_name']),
          remainingSlots: readNumber(voucher['remaining_slots']),
          neededSlots: readNumber(voucher['needed_slots_for_entire_payment']),
        }),
      ),
      readers: buildDoorReaders(booking['readers']),
      facilityHasLight: readFlag(booking['facility_has_light']),
      lightData: buildLightData(readRecord(booking['lightOptions'])),
      cancelled: readFlag(booking['cancelled']),
      cancelledReasonCode: readNumber(booking['reason']),
      cancelledReason: readText(booking['reason_text']),
    });
  }
}

/**
 * Reads the options of the light, which the reply nests under lightOptions. Whether the facility
 * has a light at all is a separate flag of the booking, so that flag has to be read on its own.
 */
function buildLightData(light: Reply | null): LightData | null {
  // Null tells a booking without light options from one whose light is merely off.
  if (!light) return null;
  // A flag missing from the options is read as not set, and a price sent as '5' becomes 5.
  return {
    activated: readFlag(light['hasLight']),
    instantPaymentRequired: readFlag(light['instant_payment_required']),
    isPaid: readFlag(light['isPaid']),
    price: readNumber(light['price']),
  };
}
