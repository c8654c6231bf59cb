/*
 * Shows projected content in a button, opens a popover with the rows on a tap and emits the id of
 * the picked row. It keeps no choice itself, so the host has to change the content after chosen.
 */
import { Component, inject, input, output } from '@angular/core';
import type { PopoverRecordRowElement } from '@app/shared/components/web/popover-record-row-element';
import { PopoverService } from '@app/shared/popovers/popover.service';

/** Shows what is chosen, its content, and lists the rest when tapped. */
@Component({
  selector: 'record-select',
  template: `
    <button type="button" aria-haspopup="dialog" (click)="open($event)">
      <span class="content"><ng-content /></span>
      <i class="far fa-chevron-down" aria-hidden="true"></i>
    </button>
  `,
  styleUrl: './record-select.component.css',
})
export class RecordSelectComponent {
  readonly rows = input.required<PopoverRecordRowElement[]>();

  /** The id of the chosen row. */
  readonly chosen = output<number>();

  private readonly popoverService = inject(PopoverService);

  protected async open(event: Event): Promise<void> {
    const popover = await this.popoverService.createRecordsActionList(this.rows(), event);
    await popover.present();
    const { data } = await popover.onDidDismiss<number>();
    // Compared with undefined because 0 is a valid id, that of the first row in the chart's lists.
    // Without data nothing was picked, and nothing is emitted.
    if (data !== undefined) this.chosen.emit(data);
  }
}
