/*
 * Counts users and guests together: 3 and 2 of 8 read "5/8".
 */
import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'resourceOccupancy' })
export class ResourceOccupancyPipe implements PipeTransform {
  transform(nUsers: number, nGuests: number, max: number): string {
    return `${nUsers + nGuests}/${max}`;
  }
}
