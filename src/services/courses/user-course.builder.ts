import { inject, Service } from '@angular/core';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import { buildPaymentCountdown } from '@app/models/payment/payment-countdown';
import type { BlockedResource } from '@app/models/sessions/blocked-resource';
import { FinancialBuilder } from '../finance/financial.builder';

/** Turns the reply of one course into the record that fits the member's standing on it. */
@Service()
export class UserCourseBuilder {
  private readonly financialBuilder = inject(FinancialBuilder);

  buildCourseUserAttendedFromAPI(course: Reply): CourseUserAttended {
    return CourseUserAttended.of({
      ...this.buildSharedFields(course),
      canLeaveCourse: readFlag(course['can_user_leave_attending_list']) && readFlag(course['can_leave']),
      leaveLimitDate: readText(course['can_leave_limit']) || null,
      currentLeaveProgrammedDate: readText(course['leaving_date']) || null,
      paidStatus: readDecimal(course['paid']),
      totalPaid: readDecimal(course['total_paid']),
      dueToPay: readDecimal(course['total_due_to_pay']),
      canPay: readFlag(course['can_user_pay']),
      paymentCountDown: buildPaymentCountdown(course),
      idCategory: readNumber(course['id_course_category']),
      drawResultUrl: readText(course['draw_result_url']),
    });
  }

  buildCourseUserOnWaitingListFromApi(course: Reply): CourseUserOnWaitingList {
    const isOnDraw = readFlag(course['is_user_in_draw']);
    return CourseUserOnWaitingList.of({
      ...this.buildSharedFields(course),
      isDrawPending: readFlag(course['isDrawPending']),
      isOnDraw,
      canLeaveWaitingList: readFlag(course['is_user_waiting']) || isOnDraw,
      drawResultUrl: readText(course['draw_result_url']),
      waitingListPosition: readNumber(course['waiting_list_position']) || null,
    });
  }

  buildCourseOptionFromAPI(course: Reply): CourseOption {
    return CourseOption.of({
      ...this.buildSharedFields(course),
      canStandardJoin: readFlag(course['can_user_join']),
      canJoinWaitingList: readFlag(course['can_user_join_waiting_list']),
      canJoinDraw: readFlag(course['can_user_join_draw']),
      canJoinWithCode: readFlag(course['can_user_join_with_code']),
      joinError: readNumber(course['user_join_error']),
    });
  }

  /** The facilities of every venue in one list. */
  getResources(venues: unknown): BlockedResource[] {
    return readList(venues).flatMap((venue) =>
      readList(venue['facilities']).map((facility) => ({
        id: readNumber(facility['id_facility']),
        name: readText(facility['name_facility']),
        idVenue: readNumber(venue['id_venue']) || null,
      })),
    );
  }

  private buildSharedFields(course: Reply) {
    return {
      idCourse: readNumber(course['id_activity']),
      name: readText(course['name_activity']),
      description: readText(course['description']),
      featuredImg: readText(course['featured_img']),
      specialTerms: readText(course['special_terms']),
      formFields: new CustomFormBuilder().buildBookingFields(course['form']),
      capacity: readNumber(course['capacity']),
      nInscribed: readNumber(course['n_inscribed']),
      waitingListCapacity: readNumber(course['capacity_waiting_list']),
      waitingListNInscribed: readNumber(course['waiting_list']),
      inscriptionStartTimestamp: readText(course['inscription_start_timestamp']),
      inscriptionEndTimestamp: readText(course['inscription_end_timestamp']),
      startDate: readText(course['start']),
      endDate: readText(course['end']),
      sessionTimestamps: readList<string>(course['sessions']),
      totalSessions: readNumber(course['num_sessions']),
      hasDraw: readFlag(course['is_draw_type']),
      computedPrice: readDecimal(course['computed_price']),
      transactions: this.financialBuilder.buildSessionTransactions(course['transactions']),
      resources: this.getResources(course['venues_and_facilities']),
      trainingDescription: readText(course['training_description_html']),
    };
  }
}

/** The amounts of courses are texts that begin with their number. */
function readDecimal(value: unknown): number {
  return Number.parseFloat(readText(value)) || 0;
}
