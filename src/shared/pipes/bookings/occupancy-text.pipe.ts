/*
 * Turns the occupancy of a session or course into one translated text, empty while there is no
 * data. The branches run from the member's own state to the free places, so their order decides
 * what a member of a full session reads.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { OccupancyData } from './occupancy-data';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'occupancyText', pure: false })
export class OccupancyTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(data: OccupancyData | null | undefined): string {
    if (!data) return '';
    const { nInscribed, nCapacity, nInscribedWaitingList, nCapacityWaitingList, allowShowAttendance } = data;
    const places = `${nInscribed}/${nCapacity}`;
    // Adds the numbers in brackets only where the centre shows them; `counts` is the places unless
    // the caller passes others.
    const withCounts = (key: string, counts = places) =>
      this.translateService.instant(key) + (allowShowAttendance ? ` (${counts})` : '');

    if (data.attending) return withCounts('attending');
    if (data.onWaitingList && data.isOnDraw) return this.translateService.instant('inDrawList');
    if (data.onWaitingList) return withCounts('inWaitingList', `${nInscribedWaitingList}/${nCapacityWaitingList}`);
    if (nInscribed < nCapacity) return allowShowAttendance ? places : this.translateService.instant('available');
    // Reached only without free places; a waiting list of 0/0 has no room either and gives 'full'.
    return withCounts(nCapacityWaitingList > nInscribedWaitingList ? 'waiting_list_available' : 'full');
  }
}
