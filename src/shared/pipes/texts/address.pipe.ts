/*
 * Joins the parts of an address that are present, each with its own comma.
 */
import { Injectable, Pipe, type PipeTransform } from '@angular/core';

/** A postal address in one line. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'address' })
export class AddressPipe implements PipeTransform {
  transform(street?: string | null, town?: string | null, postalCode?: string | null, country?: string | null): string {
    const streetPart = street ? `${street}, ` : '';
    // The postal code hangs on the town and is left out without one.
    const townPart = town ? `${town}${postalCode ? ` ${postalCode}` : ''}, ` : '';
    return `${streetPart}${townPart}${country ?? ''}`;
  }
}
