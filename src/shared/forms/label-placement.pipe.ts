import { Pipe, type PipeTransform } from '@angular/core';

/** What fits on one line of the smallest phone. */
const LONGEST_LINE = 30;

/** A long label stands above the answer, on as many lines as it takes; a short one moves there when there is an answer. */
@Pipe({ name: 'labelPlacement' })
export class LabelPlacementPipe implements PipeTransform {
  transform(label: string): 'floating' | 'stacked' {
    return label.length > LONGEST_LINE ? 'stacked' : 'floating';
  }
}
