export { BookingType as BookingCategoryType } from '../../bookings/booking-type';
