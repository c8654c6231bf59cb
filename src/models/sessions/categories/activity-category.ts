import type { BookingCategoryType } from './booking-category-type';
import type { CategoryDefaultView } from './category-default-view';

export interface ActivityCategory {
  id: number;
  type: BookingCategoryType;
  name: string;
  image: string;
  availableOnline: boolean;
  defaultView: CategoryDefaultView;
}
