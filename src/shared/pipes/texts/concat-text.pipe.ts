/*
 * Joins texts with a separator chosen by name; by default nothing stands between them.
 */
import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import type { ConcatType } from './concat-type';

/**
 * The `Record` type demands an entry for each `ConcatType`, so a new kind will not compile without
 * its separator.
 */
const SEPARATORS: Readonly<Record<ConcatType, string>> = {
  none: '',
  spaces: ' ',
  commas: ', ',
  slashes: '/',
  hyphens: ' - ',
};

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'concatText' })
export class ConcatTextPipe implements PipeTransform {
  transform(parts: readonly string[], concatType: ConcatType = 'none'): string {
    return parts.join(SEPARATORS[concatType]);
  }
}
