import { Pipe, type PipeTransform } from '@angular/core';

/** What fits on one line of the smallest phone, with text of the usual size. */
const LONGEST_LINE = 30;
const USUAL_SIZE = 16;

/** A long label stands above the answer, on as many lines as it takes; a short one moves there when there is an answer. */
@Pipe({ name: 'labelPlacement' })
export class LabelPlacementPipe implements PipeTransform {
  transform(label: string): 'floating' | 'stacked' {
    const enlargement = parseFloat(getComputedStyle(document.documentElement).fontSize) / USUAL_SIZE || 1;
    return label.length * enlargement > LONGEST_LINE ? 'stacked' : 'floating';
  }
}
