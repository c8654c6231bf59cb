import { Component, input, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconButtonComponent } from '../buttons/icon-button.component';
import type { ViewFormat } from './view-format';

/** Switches a list between cards and plain rows. */
@Component({
  selector: 'icon-format-selector',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    <icon-button
      iconClass="fal fa-objects-column"
      classColor="blue"
      [hasOpacity]="format() !== 'card'"
      [isPressed]="format() === 'card'"
      [label]="'view_as_cards' | translate"
      (buttonClick)="select('card')"
    />
    <icon-button
      iconClass="fas fas fa-list"
      classColor="blue"
      [hasOpacity]="format() !== 'list'"
      [isPressed]="format() === 'list'"
      [label]="'view_as_list' | translate"
      (buttonClick)="select('list')"
    />
  `,
  styles: `
    :host {
      display: inline-flex;
      gap: var(--space-3);
    }
  `,
})
export class IconFormatSelectorComponent {
  readonly selectedFormat = input<ViewFormat>('list');

  readonly selectedFormatChange = output<ViewFormat>();
  protected readonly format = linkedSignal(this.selectedFormat);

  // Emitted on every tap, also on the selected format.
  protected select(format: ViewFormat): void {
    this.format.set(format);
    this.selectedFormatChange.emit(format);
  }
}
