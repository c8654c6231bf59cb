import { SlicePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { PopoverController } from '@app/core/overlays/popover-controller';
import { MoreThanOneHundredPipe } from '../../pipes/texts/more-than-one-hundred.pipe';
import type { PopoverRecordRowElement } from './popover-record-row-element';

/** The rows of a records popover. */
@Component({
  selector: 'popover-record-row',
  imports: [MoreThanOneHundredPipe, SlicePipe],
  templateUrl: './popover-record-row.component.html',
  styleUrls: ['../lists/popover-row.component.css', './popover-record-row.component.css'],
  host: { '(window:popstate)': 'close()' },
})
export class PopoverRecordRowComponent {
  readonly elements = input.required<PopoverRecordRowElement[]>();

  private readonly popoverController = inject(PopoverController);

  protected readonly MAX_ROWS = 150;

  protected close(id?: number): void {
    void this.popoverController.dismiss(id);
  }
}
