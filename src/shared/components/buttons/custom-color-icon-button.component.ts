import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import type { ColorIconButtonColor } from './color-icon-button-color';
import type { ColorIconButtonIconBackground } from './color-icon-button-icon-background';
import type { ColorIconButtonTextColor } from './color-icon-button-text-color';

const buttonClasses: Record<ColorIconButtonColor, string> = {
  default_color: '',
  grey_color: 'grey-background__button',
  light_blue: 'light-blue-background__button',
};

const textClasses: Record<ColorIconButtonTextColor, string> = {
  white: '',
  red: 'red__color',
  black: 'black__color',
  dark_blue: 'dark-blue__color',
  light_blue: 'light-blue__color',
};

const iconBackgroundClasses: Record<ColorIconButtonIconBackground, string> = {
  default: '',
  red: 'red__background',
  secondary_custom: 'secondary-custom__background',
  light_blue: 'light-blue__background',
  dark_blue: 'dark-blue__background',
  green: 'green__background',
  yellow: 'yellow__background',
};

/** A row on twelve columns. Its tap is the element's own click. */
@Component({
  selector: 'custom-color-icon-button',
  imports: [IonButton, IonSpinner, NgTemplateOutlet, TranslatePipe],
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
  readonly buttonColor = input<ColorIconButtonColor>('default_color');
  readonly iconBackground = input<ColorIconButtonIconBackground>('default');
  readonly textColor = input<ColorIconButtonTextColor>('white');
  readonly titleTextColor = input<ColorIconButtonTextColor>('dark_blue');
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
