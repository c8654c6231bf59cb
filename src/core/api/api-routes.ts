import { Service } from '@angular/core';
import { environment } from '@app/environments/environment';

/** Ids can come from a link: encoded, they cannot change the path. */
function id(value: number): string {
  return encodeURIComponent(value);
}

/** The addresses of the back office, one method per endpoint. */
@Service()
export class ApiRoutes {
  private readonly baseUrl = environment.apiUrl;

  // accessControl

  getVirtualCardUrl(): string {
    return this.baseUrl + 'accessControl/getVirtualCardUrl.php';
  }

  openDoorByUserUrl(): string {
    return this.baseUrl + 'accessControl/openDoorByUser.php';
  }

  // activities

  getActivityQRsDataUrl(idActivityCalendar: number, idUser: number): string {
    return `${this.baseUrl}activities/activity-calendar/${id(idActivityCalendar)}/users/${id(idUser)}/booking-qrs`;
  }

  moveToOtherActivitySessionUrl(idActivityCalendar: number): string {
    return `${this.baseUrl}activities/activity-calendars/${id(idActivityCalendar)}/move`;
  }

  skipActivityWaitingListUrl(idActivityCalendar: number): string {
    return `${this.baseUrl}activities/activity-calendars/${id(idActivityCalendar)}/waiting-lists/skip`;
  }

  bookActivityCalendarUrl(): string {
    return this.baseUrl + 'activities/bookActivityCalendar.php';
  }

  bookWaitingActivityCalendarUrl(): string {
    return this.baseUrl + 'activities/bookWaitingActivityCalendar.php';
  }

  getProgrammedLeaveCourseUrl(idCourse: number, idUser: number): string {
    return `${this.baseUrl}activities/course/${id(idCourse)}/users/${id(idUser)}/leavingDate`;
  }

  getActivitiesCalendarUrl(): string {
    return this.baseUrl + 'activities/getActivitiesCalendar.php';
  }

  getCoursesAvailableUrl(): string {
    return this.baseUrl + 'activities/getCoursesForUser.php';
  }

  getUserActivityCalendarUrl(): string {
    return this.baseUrl + 'activities/getUserActivityCalendar.php';
  }

  getUserCourseUrl(): string {
    return this.baseUrl + 'activities/getUserCourse.php';
  }

  getJoinCourseUrl(): string {
    return this.baseUrl + 'activities/joinCourse.php';
  }

  getJoinWaitingCourseUrl(): string {
    return this.baseUrl + 'activities/joinWaitingCourse.php';
  }

  leaveActivityCalendarUrl(): string {
    return this.baseUrl + 'activities/leaveActivityCalendar.php';
  }

  leaveWaitingListUrl(): string {
    return this.baseUrl + 'activities/leaveWaitingActivityCalendar.php';
  }

  getLeaveCourseUrl(): string {
    return this.baseUrl + 'activities/removeUserFromCourse.php';
  }

  getLeaveWaitingListCourseUrl(): string {
    return this.baseUrl + 'activities/removeUserFromWaitingCourse.php';
  }

  activitiesSendMessageUrl(): string {
    return this.baseUrl + 'activities/sendMessage.php';
  }

  // application

  checkDiscountCodeUrl(): string {
    return this.baseUrl + 'application/checkDiscountCode.php';
  }

  getApplicationUrl(): string {
    return this.baseUrl + 'application/getApplication.php';
  }

  getUsersInsideUrl(): string {
    return this.baseUrl + 'application/getNumberOfUsersInside.php';
  }

  getApplicationPenaltiesUrl(): string {
    return this.baseUrl + 'application/getPenalties.php';
  }

  getRelatedApplicationsUrl(): string {
    return this.baseUrl + 'application/getRelatedApplications.php';
  }

  getAppBasicInfoUrl(idApplication: number): string {
    return `${this.baseUrl}application/${id(idApplication)}/basic`;
  }

  getCenterDocuments(idApplication: number): string {
    return `${this.baseUrl}application/${id(idApplication)}/termsAndConditions`;
  }

  // authentication

  renewTokenUrl(): string {
    return this.baseUrl + 'authentication/renewToken.php';
  }

  // blogPosts

  getPostUrl(): string {
    return this.baseUrl + 'blogPosts/getBlogPost.php';
  }

  getPostsUrl(): string {
    return this.baseUrl + 'blogPosts/getBlogPosts.php';
  }

  getRecentPostsUrl(): string {
    return this.baseUrl + 'blogPosts/getLastBlogPosts.php';
  }

  // bookings

  cancelResourceBookingUrl(): string {
    return this.baseUrl + 'bookings/deleteBooking.php';
  }

  getAllTypePastBookingsUrl(): string {
    return this.baseUrl + 'bookings/getAllTypePastBookings.php';
  }

  getResourceBookingUrl(): string {
    return this.baseUrl + 'bookings/getBooking.php';
  }

  getGuestConditionsForResourceBooking(): string {
    return this.baseUrl + 'bookings/getGuestsPriceForFacilityBooking.php';
  }

  getUserConditionsForResourceBooking(): string {
    return this.baseUrl + 'bookings/getUserConditionsForFacilityBooking.php';
  }

  modifyUsersInBookingUrl(): string {
    return this.baseUrl + 'bookings/modifyUsersInBooking.php';
  }

  requestBookingLightUrl(): string {
    return this.baseUrl + 'bookings/requestLightForBooking.php';
  }

  bookResourceUrl(): string {
    return this.baseUrl + 'bookings/setBooking.php';
  }

  // categories

  getCategoriesUrl(): string {
    return this.baseUrl + 'categories/getCategories.php';
  }

  getFacilitiesScheduleUrl(): string {
    return this.baseUrl + 'categories/getFacilitiesSchedule.php';
  }

  getScheduleUrl(): string {
    return this.baseUrl + 'categories/getSchedule.php';
  }

  // conversations

  createChatUrl(): string {
    return this.baseUrl + 'conversations/createConversation.php';
  }

  getChatUrl(): string {
    return this.baseUrl + 'conversations/getConversation.php';
  }

  getChatsUrl(): string {
    return this.baseUrl + 'conversations/getConversations.php';
  }

  sendMessageUrl(): string {
    return this.baseUrl + 'conversations/sendMessage.php';
  }

  // documents

  acceptDocumentUrl(): string {
    return this.baseUrl + 'documents/acceptDocument.php';
  }

  getDocumentInfoUrl(): string {
    return this.baseUrl + 'documents/getDocumentInfo.php';
  }

  signDocumentUrl(): string {
    return this.baseUrl + 'documents/signDocument.php';
  }

  // facilities

  getResourcesUrl(): string {
    return this.baseUrl + 'facilities/getFacilities.php';
  }

  // general

  getFeatureFlagsUrl(): string {
    return this.baseUrl + 'general/featureFlags';
  }

  // get

  getTranslationsUrl(): string {
    return this.baseUrl + 'get/getLanguage.php';
  }

  getLanguagesUrl(): string {
    return this.baseUrl + 'get/getLanguages.php';
  }

  isAliveUrl(): string {
    return this.baseUrl + 'get/isAlive.php';
  }

  // notifications

  getNumberOfUserUnreadNotificationUrl(): string {
    return this.baseUrl + 'notifications/getNumberOfUserUnreadNotification.php';
  }

  getUserNotificationsUrl(): string {
    return this.baseUrl + 'notifications/getUserUnreadNotifications.php';
  }

  openNotificationByUserUrl(): string {
    return this.baseUrl + 'notifications/openNotificationByUser.php';
  }

  setAllNotificationsAsReadUrl(): string {
    return this.baseUrl + 'notifications/setAllNotificationsAsRead.php';
  }

  // packs

  bookPackUrl(): string {
    return this.baseUrl + 'packs/booking';
  }

  getPackBookingUrl(idPackBooking: number): string {
    return `${this.baseUrl}packs/booking/${id(idPackBooking)}`;
  }

  updateBookingAttendanceUrl(idPackBooking: number): string {
    return `${this.baseUrl}packs/booking/${id(idPackBooking)}`;
  }

  updatePackItemsParticipantsUrl(idPackBooking: number): string {
    return `${this.baseUrl}packs/booking/${id(idPackBooking)}/related`;
  }

  getPackCategoriesUrl(): string {
    return this.baseUrl + 'packs/categories';
  }

  getPackUrl(idPack: number): string {
    return `${this.baseUrl}packs/pack/${id(idPack)}`;
  }

  getPackActivitiesAvailabilityUrl(idPack: number): string {
    return `${this.baseUrl}packs/pack/${id(idPack)}/activities/availability`;
  }

  getPackFacilitiesAvailabilityUrl(idPack: number): string {
    return `${this.baseUrl}packs/pack/${id(idPack)}/facilities/availability`;
  }

  getPacksUrl(): string {
    return this.baseUrl + 'packs/packs';
  }

  getUserPackBookingsUrl(idUser: number): string {
    return `${this.baseUrl}packs/user/${id(idUser)}/bookings`;
  }

  // payments

  payWithVoucherUrl(): string {
    return this.baseUrl + 'payments/payWithVoucher.php';
  }

  // pos

  getPosCategoriesUrl(): string {
    return this.baseUrl + 'pos/categories';
  }

  getPosItemUrl(idItem: number): string {
    return `${this.baseUrl}pos/item/${id(idItem)}`;
  }

  getPosItemsUrl(): string {
    return this.baseUrl + 'pos/items';
  }

  getOrder(orderNumber: string): string {
    return `${this.baseUrl}pos/order/number/${orderNumber}`;
  }

  getDeliveredOrdersUrl(idUser: number): string {
    return `${this.baseUrl}pos/order/user/${id(idUser)}/delivered`;
  }

  getNotDeliveredOrdersUrl(idUser: number): string {
    return `${this.baseUrl}pos/order/user/${id(idUser)}/notDelivered`;
  }

  // push

  registerDeviceUrl(): string {
    return this.baseUrl + 'push/registerDevice.php';
  }

  unregisterDeviceUrl(): string {
    return this.baseUrl + 'push/unregisterDevice.php';
  }

  // records

  deleteBodyResultUrl(): string {
    return this.baseUrl + 'records/deleteBodyResult.php';
  }

  deleteExerciseResultUrl(): string {
    return this.baseUrl + 'records/deletePersonalRecord.php';
  }

  getBenchmarkResultsUrl(): string {
    return this.baseUrl + 'records/getBenchmarkResults.php';
  }

  getBodyMeasuresUrl(): string {
    return this.baseUrl + 'records/getBodyMeasures.php';
  }

  getBodyResultsUrl(): string {
    return this.baseUrl + 'records/getBodyResults.php';
  }

  saveBodyResultUrl(): string {
    return this.baseUrl + 'records/saveBodyResult.php';
  }

  getAllUserExerciseRecordsUrl(idUser: number): string {
    return `${this.baseUrl}records/user/${id(idUser)}`;
  }

  // review

  sendReviewUrl(): string {
    return this.baseUrl + 'review';
  }

  // settings

  getWaitingListSettingsUrl(): string {
    return this.baseUrl + 'settings/waiting-lists';
  }

  // shop

  getPurchasableItemsUrl(): string {
    return this.baseUrl + 'shop/getPurchasableItems.php';
  }

  // tickets

  getBoughtGuestTicketsUrl(idGuest: number): string {
    return `${this.baseUrl}tickets/guest/${id(idGuest)}`;
  }

  addGuestTicketsUrl(): string {
    return this.baseUrl + 'tickets/guests/ticket';
  }

  getGuestTicketUrl(idTicket: number): string {
    return `${this.baseUrl}tickets/guests/${id(idTicket)}`;
  }

  // users

  acceptCorvixTermsUrl(): string {
    return this.baseUrl + 'users/acceptCorvixTerms.php';
  }

  cancelUserMembershipByUserUrl(): string {
    return this.baseUrl + 'users/cancelUserMembershipByUser.php';
  }

  saveUserPasswordUrl(): string {
    return this.baseUrl + 'users/changePassword.php';
  }

  checkUserUrl(): string {
    return this.baseUrl + 'users/checkUser.php';
  }

  createUserUrl(): string {
    return this.baseUrl + 'users/createUser.php';
  }

  editUserCommunicationSettingsUrl(): string {
    return this.baseUrl + 'users/editCommunicationSettings.php';
  }

  editUserUrl(): string {
    return this.baseUrl + 'users/editUser.php';
  }

  expressSignupUrl(): string {
    return this.baseUrl + 'users/express';
  }

  findUsersUrl(): string {
    return this.baseUrl + 'users/findUsers.php';
  }

  getMyActivitiesUrl(): string {
    return this.baseUrl + 'users/getActivities.php';
  }

  getMyBookingsUrl(): string {
    return this.baseUrl + 'users/getBookings.php';
  }

  getCourses(): string {
    return this.baseUrl + 'users/getCourses.php';
  }

  getEditableFieldsUrl(): string {
    return this.baseUrl + 'users/getEditableFields.php';
  }

  getRequiredFieldsUrl(): string {
    return this.baseUrl + 'users/getEmptyRequiredFields.php';
  }

  getUserMembershipOtherPaymentsUrl(): string {
    return this.baseUrl + 'users/getMembershipOtherPayments.php';
  }

  getNewPasswordCodeUrl(): string {
    return this.baseUrl + 'users/getNewPasswordCode.php';
  }

  getSignupFieldsUrl(): string {
    return this.baseUrl + 'users/getSignupFields.php';
  }

  getTicketPurchaseConditionUrl(): string {
    return this.baseUrl + 'users/getTicketPurchaseConditionsForUser.php';
  }

  getUserUrl(): string {
    return this.baseUrl + 'users/getUser.php';
  }

  getCancelledBookingsUrl(): string {
    return this.baseUrl + 'users/getUserCancelledBookings.php';
  }

  getUserDeletedActivityBookingUrl(): string {
    return this.baseUrl + 'users/getUserDeletedActivityBooking.php';
  }

  getUserFutureBookingsUrl(): string {
    return this.baseUrl + 'users/getUserFutureBookings.php';
  }

  getUserMembershipByIdUrl(): string {
    return this.baseUrl + 'users/getUserMembershipById.php';
  }

  getUserMembershipFeesUrl(): string {
    return this.baseUrl + 'users/getUserMembershipFees.php';
  }

  getMembershipPaymentOptionsUrl(): string {
    return this.baseUrl + 'users/getUserMembershipPaymentOptions.php';
  }

  getUserMembershipsUrl(): string {
    return this.baseUrl + 'users/getUserMemberships.php';
  }

  getUserMembershipTransactionsUrl(): string {
    return this.baseUrl + 'users/getUserMembershipTransactions.php';
  }

  getUserProcessingPayments(): string {
    return this.baseUrl + 'users/getUserPendingPaymentsBeingProcessing.php';
  }

  getUserProfileItemsInfoUrl(): string {
    return this.baseUrl + 'users/getUserProfileItemsInfoForUser.php';
  }

  getUserReceiptsUrl(): string {
    return this.baseUrl + 'users/getUserReceipts.php';
  }

  getUserScheduledPayments(): string {
    return this.baseUrl + 'users/getUserScheduledPayments.php';
  }

  getUserTicketsUrl(): string {
    return this.baseUrl + 'users/getUserTickets.php';
  }

  getUserVoucherUrl(): string {
    return this.baseUrl + 'users/getUserVoucher.php';
  }

  getUserVouchersUrl(): string {
    return this.baseUrl + 'users/getUserVouchers.php';
  }

  getUserVoucherUsesUrl(): string {
    return this.baseUrl + 'users/getUserVoucherUses.php';
  }

  getVoucherPurchaseConditionUrl(): string {
    return this.baseUrl + 'users/getVoucherPurchaseConditionsForUser.php';
  }

  getMyWaitingListActivitiesUrl(): string {
    return this.baseUrl + 'users/getWaitingListActivities.php';
  }

  getMyWaitingListCoursesUrl(): string {
    return this.baseUrl + 'users/getWaitingListCourses.php';
  }

  removeUserAccountUrl(): string {
    return this.baseUrl + 'users/removeAccount.php';
  }

  saveUserAvatarUrl(): string {
    return this.baseUrl + 'users/saveUserAvatar.php';
  }

  saveUserLoginUrl(): string {
    return this.baseUrl + 'users/saveUserLogin.php';
  }

  saveUserPictureUrl(): string {
    return this.baseUrl + 'users/saveUserPicture.php';
  }

  saveUserPrivacySettingsUrl(): string {
    return this.baseUrl + 'users/saveUserPrivacySettings.php';
  }

  saveUserUsernameUrl(): string {
    return this.baseUrl + 'users/saveUserUsername.php';
  }

  sendEmailConfirmationUrl(): string {
    return this.baseUrl + 'users/sendEmailConfirmation.php';
  }

  setLanguageUrl(): string {
    return this.baseUrl + 'users/setLanguage.php';
  }

  getUserDocumentInfoUrl(idUser: number, idDocument: number): string {
    return `${this.baseUrl}users/${id(idUser)}/document/${id(idDocument)}/view`;
  }

  getUserDocumentsUrl(idUser: number): string {
    return `${this.baseUrl}users/${id(idUser)}/documents`;
  }

  saveUserMeasurementSystemUrl(idUser: number): string {
    return `${this.baseUrl}users/${id(idUser)}/measurement-system`;
  }

  membershipToAutoRenewUrl(idUser: number): string {
    return `${this.baseUrl}users/${id(idUser)}/memberships/autorenew`;
  }

  membershipToExpireUrl(idUser: number): string {
    return `${this.baseUrl}users/${id(idUser)}/memberships/commitment/end`;
  }

  getUserPenaltiesUrl(idUser: number): string {
    return `${this.baseUrl}users/${id(idUser)}/penalties`;
  }

  createSocialAccountAndBindUrl(idUser: number): string {
    return `${this.baseUrl}users/${id(idUser)}/social`;
  }

  // venues

  getApplicationVenuesUrl(): string {
    return this.baseUrl + 'venues/getVenues.php';
  }

  // wods

  deleteBenchmarkResultUrl(): string {
    return this.baseUrl + 'wods/deleteBenchmarkResult.php';
  }

  getBenchmarkCategoriesUrl(): string {
    return this.baseUrl + 'wods/getBenchmarkCategories.php';
  }

  getExerciseCategoriesUrl(): string {
    return this.baseUrl + 'wods/getExercisesCategories.php';
  }

  getExercisesUrl(): string {
    return this.baseUrl + 'wods/getExercisesForUser.php';
  }

  getCustomBenchmarksUrl(): string {
    return this.baseUrl + 'wods/getNoFavoriteBenchmarks.php';
  }

  getUserPersonalRecordsByExerciseUrl(): string {
    return this.baseUrl + 'wods/getUserPersonalRecordsByExercise.php';
  }

  getWodUrl(): string {
    return this.baseUrl + 'wods/getUserWod.php';
  }

  getMyWodsUrl(): string {
    return this.baseUrl + 'wods/getUserWods.php';
  }

  getMyWodDetailsUrl(): string {
    return this.baseUrl + 'wods/getWodWhiteboard.php';
  }

  saveBenchmarkResultUrl(): string {
    return this.baseUrl + 'wods/saveBenchmarkResult.php';
  }

  saveExerciseResultUrl(): string {
    return this.baseUrl + 'wods/savePersonalRecord.php';
  }

  saveUserWodResultsUrl(): string {
    return this.baseUrl + 'wods/saveUserWodResults.php';
  }
}
