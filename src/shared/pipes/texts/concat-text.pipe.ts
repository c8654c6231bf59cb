import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { ConcatType } from './concat-type';

const SEPARATORS: Readonly<Record<ConcatType, string>> = {
  [ConcatType.NONE]: '',
  [ConcatType.SPACES]: ' ',
  [ConcatType.COMMAS]: ', ',
  [ConcatType.SLASHES]: '/',
  [ConcatType.HYPHENS]: ' - ',
};

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'concatText' })
export class ConcatTextPipe implements PipeTransform {
  transform(parts: readonly string[], concatType = ConcatType.NONE): string {
    return parts.join(SEPARATORS[concatType]);
  }
}
