import { SlicePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { PopoverController } from '@app/core/overlays/popover-controller';
import type { PopoverRowElement } from './popover-row-element';

/** The rows of an action popover. */
@Component({
  selector: 'popover-row',
  imports: [SlicePipe],
  template: `
    @for (element of elements() | slice: 0 : MAX_ROWS; track $index) {
      <button type="button" (click)="close(element.type)">
        @if (element.iconClass) {
          <i [class]="element.iconClass" aria-hidden="true"></i>
        }
        {{ element.text }}
      </button>
    }
  `,
  styleUrl: './popover-row.component.css',
  host: { '(window:popstate)': 'close()' },
})
export class PopoverRowComponent {
  readonly elements = input.required<PopoverRowElement<unknown>[]>();

  private readonly popoverController = inject(PopoverController);

  protected readonly MAX_ROWS = 150;

  protected close(type?: unknown): void {
    void this.popoverController.dismiss(type);
  }
}
