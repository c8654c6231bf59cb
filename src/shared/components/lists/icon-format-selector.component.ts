import { Component, input, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconButtonColor } from '../buttons/icon-button-color';
import { IconButtonComponent } from '../buttons/icon-button.component';
import { ViewFormat } from './view-format';

/** Switches a list between cards and plain rows. */
@Component({
  selector: 'icon-format-selector',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    <icon-button
      iconClass="fal fa-objects-column"
      [classColor]="IconButtonColor.BLUE"
      [hasOpacity]="format() !== ViewFormat.CARD"
      [isPressed]="format() === ViewFormat.CARD"
      [label]="'view_as_cards' | translate"
      (buttonClick)="select(ViewFormat.CARD)"
    />
    <icon-button
      iconClass="fas fas fa-list"
      [classColor]="IconButtonColor.BLUE"
      [hasOpacity]="format() !== ViewFormat.LIST"
      [isPressed]="format() === ViewFormat.LIST"
      [label]="'view_as_list' | translate"
      (buttonClick)="select(ViewFormat.LIST)"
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
  readonly selectedFormat = input<ViewFormat>(ViewFormat.LIST);

  readonly selectedFormatChange = output<ViewFormat>();

  protected readonly IconButtonColor = IconButtonColor;
  protected readonly ViewFormat = ViewFormat;
  protected readonly format = linkedSignal(this.selectedFormat);

  // Hosts hear of every tap, also on the format that is shown already.
  protected select(format: ViewFormat): void {
    this.format.set(format);
    this.selectedFormatChange.emit(format);
  }
}
