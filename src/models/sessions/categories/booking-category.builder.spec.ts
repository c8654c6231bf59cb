import { describe, expect, it } from 'vitest';
import { BookingCategoryBuilder } from './booking-category.builder';
import { CategoryDefaultView } from './category-default-view';

describe('BookingCategoryBuilder', () => {
  const builder = new BookingCategoryBuilder();

  it.each([
    [1, false],
    ['2', true],
    [undefined, false],
  ])('rule %s on adding players: all must be added %s', (rule, mustAddAllUsers) => {
    const category = builder.buildResourceCategoryFromApi({ id: '4', can_add_users_to_book_option: rule, show_online: '0' });
    expect(category).toMatchObject({ id: 4, mustAddAllUsers, availableOnline: false, customForm: [] });
  });

  it('gives courses their icon and activities their first view', () => {
    expect(builder.buildCourseCategoryFromApi({ id: 1, image: 'x.png', parent_id: 0 })).toMatchObject({
      image: 'far fa-badge-check',
      parentCategoryId: null,
    });
    expect([1, 0, null].map((view) => builder.buildActivityCategoryFromApi({ default_view: view }).defaultView)).toEqual([
      CategoryDefaultView.MONTHLY,
      CategoryDefaultView.DAILY,
      CategoryDefaultView.DAILY,
    ]);
  });
});
