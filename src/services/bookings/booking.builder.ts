import { inject, Service } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import { belongsToMember, type UserOnBooking } from '@app/models/bookings/user-on-booking';
import type { WorthWhileVoucher } from '@app/models/bookings/worth-while-voucher';
import { parseDate } from '@app/models/common/parse-date';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { readDue } from '@app/models/payment/amount';

/** What the builders of all kinds of bookings share. */
@Service()
export class BookingBuilder {
  private readonly datesService = inject(DatesService);
  private readonly sessionService = inject(LoggedSessionService);

  getBookingTime(row: Reply): string {
    return [row['start_timestamp'], row['end_timestamp']]
      .map((text) => this.datesService.getTimeInHoursMinutes(readText(text)))
      .filter((time) => time !== '')
      .join(' - ');
  }

  buildWorthWhileVouchers(list: unknown): WorthWhileVoucher[] {
    return readList(list).map((voucher) => ({
      idVoucher: readNumber(voucher['voucher_id']),
      name: readText(voucher['voucher_name']),
      percentageSaved: readNumber(voucher['percentage_saved']),
    }));
  }

  /** The member first, then the guests whom the member brought, then the others. */
  buildUsersOnBooking(list: unknown, idMember = this.sessionService.getMyIds().idUser): UserOnBooking[] {
    const group = (user: UserOnBooking): number => {
      if (user.idUser === idMember) return 0;
      return user.hostedBy === idMember ? 1 : 2;
    };
    return readList(list)
      .map((row) => buildUserOnBooking(row, idMember))
      .sort((first, second) => group(first) - group(second));
  }

  /** A booking without player rows is the member's alone, with its own amounts. */
  buildPlayers(booking: Reply, idMember = this.sessionService.getMyIds().idUser): UserOnBooking[] {
    const players = this.buildUsersOnBooking(booking['users_on_booking'], idMember);
    if (players.length) return players;
    const { fullName, avatar } = this.sessionService.getMyDetails(true);
    return [buildUserOnBooking({ ...booking, id_user: idMember, full_name: fullName, avatar }, idMember)];
  }

  /** The whole time that a booking gives to pay it, in seconds. */
  buildMaxBookingTimeToDie(row: Reply): number {
    return (parseDate(row['dead_timestamp']).getTime() - parseDate(row['booked_at_timestamp']).getTime()) / 1000 || 0;
  }
}

function buildUserOnBooking(row: Reply, idMember: number): UserOnBooking {
  const user = {
    idUser: readNumber(row['id_user']),
    hostedBy: readNumber(row['hosted_by']),
    fullName: readText(row['full_name']),
    avatar: readText(row['avatar']),
    totalDueToPay: readDue(row),
    price: readNumber(row['price']),
    totalPaid: readNumber(row['total_paid']),
    paidStatus: readNumber(row['paid']),
  };
  return { ...user, willBePaid: belongsToMember(user, idMember) && user.totalDueToPay > 0 };
}
