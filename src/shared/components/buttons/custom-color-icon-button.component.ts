import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ColorIconButtonColor } from './color-icon-button-color';
import { ColorIconButtonIconBackground } from './color-icon-button-icon-background';
import { ColorIconButtonTextColor } from './color-icon-button-text-color';

const buttonClasses: Record<ColorIconButtonColor, string> = {
  [ColorIconButtonColor.DEFAULT_COLOR]: '',
  [ColorIconButtonColor.GREY_COLOR]: 'grey-background__button',
  [ColorIconButtonColor.LIGHT_BLUE]: 'light-blue-background__button',
};

const textClasses: Record<ColorIconButtonTextColor, string> = {
  [ColorIconButtonTextColor.WHITE]: '',
  [ColorIconButtonTextColor.RED]: 'red__color',
  [ColorIconButtonTextColor.BLACK]: 'black__color',
  [ColorIconButtonTextColor.DARK_BLUE]: 'dark-blue__color',
  [ColorIconButtonTextColor.LIGHT_BLUE]: 'light-blue__color',
};

const iconBackgroundClasses: Record<ColorIconButtonIconBackground, string> = {
  [ColorIconButtonIconBackground.DEFAULT]: '',
  [ColorIconButtonIconBackground.RED]: 'red__background',
  [ColorIconButtonIconBackground.SECONDARY_CUSTOM]: 'secondary-custom__background',
  [ColorIconButtonIconBackground.LIGHT_BLUE]: 'light-blue__background',
  [ColorIconButtonIconBackground.DARK_BLUE]: 'dark-blue__background',
  [ColorIconButtonIconBackground.GREEN]: 'green__background',
  [ColorIconButtonIconBackground.YELLOW]: 'yellow__background',
};

/** A row on twelve columns. Its tap is the element's own click. */
@Component({
  selector: 'custom-color-icon-button',
  imports: [IonButton, IonSpinner, NgTemplateOutlet],
  templateUrl: './custom-color-icon-button.component.html',
  styleUrl: './custom-color-icon-button.component.css',
  host: { '[class.no-taps]': 'hideRippleEffect() || showSpinner()', '[attr.title]': 'null' },
})
export class CustomColorIconButtonComponent {
  readonly iconClass = input('');
  readonly text = input<string | null>('');
  readonly title = input<string | null>('');
  readonly titleUppercase = input(false);
  readonly boldTitle = input(false);
  readonly showArrow = input(true);
  readonly columnButtonText = input('');
  readonly columnButtonIcon = input('');
  readonly endButtonText = input('');
  readonly buttonColor = input<ColorIconButtonColor>(ColorIconButtonColor.DEFAULT_COLOR);
  readonly iconBackground = input<ColorIconButtonIconBackground>(ColorIconButtonIconBackground.DEFAULT);
  readonly textColor = input<ColorIconButtonTextColor>(ColorIconButtonTextColor.WHITE);
  readonly titleTextColor = input<ColorIconButtonTextColor>(ColorIconButtonTextColor.DARK_BLUE);
  readonly hideRippleEffect = input(false);
  readonly noMargin = input(false);
  readonly showSpinner = input(false);
  readonly extraPadding = input(false);
  readonly bigIcon = input(false);
  readonly textList = input<string[]>([]);

  readonly columnButtonClick = output();
  readonly endButtonClick = output();

  protected readonly buttonClass = computed(() => buttonClasses[this.buttonColor()]);
  protected readonly textClass = computed(() => textClasses[this.textColor()]);
  protected readonly titleClass = computed(() => textClasses[this.titleTextColor()]);
  protected readonly iconClasses = computed(() => iconBackgroundClasses[this.iconBackground()]);

  // A tap on one of the small buttons is not a tap on the row.
  protected onColumnButtonClick(event: Event): void {
    event.stopPropagation();
    this.columnButtonClick.emit();
  }

  protected onEndButtonClick(event: Event): void {
    event.stopPropagation();
    this.endButtonClick.emit();
  }
}
