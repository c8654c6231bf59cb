import { Service } from '@angular/core';
import { readFlag, readNumber, readText } from '../../common/read';
import type { Reply } from '../../common/reply';
import { CustomFormBuilder } from '../../forms/custom-form.builder';
import type { ActivityCategory } from './activity-category';
import { AddUsersToBookOption } from './add-users-to-book-option';
import { BookingCategoryType } from './booking-category-type';
import { CategoryDefaultView } from './category-default-view';
import type { CourseCategory } from './course-category';
import type { ResourceCategory } from './resource-category';

const COURSE_CATEGORY_ICON = 'far fa-badge-check';

@Service()
export class BookingCategoryBuilder {
  buildActivityCategoryFromApi(category: Reply): ActivityCategory {
    return {
      id: readNumber(category['id']),
      type: BookingCategoryType.ACTIVITY,
      name: readText(category['name']),
      image: readText(category['image']),
      availableOnline: readFlag(category['show_online']),
      defaultView: readFlag(category['default_view']) ? CategoryDefaultView.MONTHLY : CategoryDefaultView.DAILY,
    };
  }

  buildCourseCategoryFromApi(category: Reply): CourseCategory {
    return {
      id: readNumber(category['id']),
      parentCategoryId: readNumber(category['parent_id']) || null,
      type: BookingCategoryType.COURSE,
      name: readText(category['name']),
      image: COURSE_CATEGORY_ICON,
      availableOnline: readFlag(category['online']),
    };
  }

  buildResourceCategoryFromApi(category: Reply): ResourceCategory {
    return {
      id: readNumber(category['id']),
      type: BookingCategoryType.RESOURCE,
      name: readText(category['name']),
      image: readText(category['image']),
      notes: readText(category['notes']),
      availableOnline: readFlag(category['show_online']),
      minUsersForBooking: readNumber(category['min_users_on_booking']),
      maxUsersForBooking: readNumber(category['max_users_on_booking']),
      canAddOtherUsers: readFlag(category['can_add_other_users']),
      mustAddAllUsers: readNumber(category['can_add_users_to_book_option']) === AddUsersToBookOption.FORCE,
      canAddGuests: readFlag(category['can_user_add_guests']),
      customForm: new CustomFormBuilder().buildBookingFields(category['customForm']),
      specialTermsHtml: readText(category['special_terms']),
    };
  }
}
