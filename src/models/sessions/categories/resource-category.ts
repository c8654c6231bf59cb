import type { CustomField } from '../../forms/custom-field';
import type { BookingCategoryType } from './booking-category-type';

export interface ResourceCategory {
  id: number;
  type: BookingCategoryType;
  name: string;
  image: string;
  notes: string;
  availableOnline: boolean;
  minUsersForBooking: number;
  maxUsersForBooking: number;
  canAddOtherUsers: boolean;
  /** All players must be named when the resource is booked. */
  mustAddAllUsers: boolean;
  canAddGuests: boolean;
  customForm: CustomField[];
  specialTermsHtml: string;
}
