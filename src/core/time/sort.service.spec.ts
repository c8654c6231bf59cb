import { expect, it } from 'vitest';
import { SortService } from './sort.service';

it('sorts by date, newest first, and items without a date last', () => {
  const list = [{ id: 1, date: null }, { id: 2, date: '2023-01-01 10:00:00' }, { id: 3 }, { id: 4, date: '2024-01-01 10:00:00' }];
  expect(new SortService().sortByDescendingDate(list).map(({ id }) => id)).toEqual([4, 2, 1, 3]);
});
