import type { BookingCategoryType } from './booking-category-type';

export interface CourseCategory {
  id: number;
  parentCategoryId: number | null;
  type: BookingCategoryType;
  name: string;
  /** Classes of the icon font. */
  image: string;
  availableOnline: boolean;
}
