import { Service } from '@angular/core';
import { parseDate } from '@app/models/common/parse-date';

@Service()
export class SortService {
  /** Sorts newest first, items without a date last. */
  sortByDescendingDate<T extends { date?: string | null }>(list: T[]): T[] {
    const time = ({ date }: T) => parseDate(date).getTime() || -Infinity;
    return list.sort((one, other) => (time(one) === time(other) ? 0 : time(other) - time(one)));
  }

  sortByName<T extends { name: string }>(list: T[]): T[] {
    return list.sort((one, other) => one.name.localeCompare(other.name));
  }
}
