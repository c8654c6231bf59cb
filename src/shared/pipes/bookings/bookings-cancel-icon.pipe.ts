import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'bookingsCancelIcon' })
export class BookingsCancelIconPipe implements PipeTransform {
  transform(canCancel: boolean, onlyByLateCancellation = false): string {
    if (onlyByLateCancellation) return 'fas fa-calendar-xmark';
    return canCancel ? 'fas fa-info' : 'fas fa-ban';
  }
}
