import { Component, computed, input } from '@angular/core';
import type { BigImageBackgroundColor } from './big-image-background-color';
import type { BigImageIconColor } from './big-image-icon-color';

const iconClasses: Record<BigImageIconColor, string> = {
  dark: 'dark__i',
  gray: 'gray__i',
  green: 'green__i',
  red: 'red__i',
  blue: 'blue__i',
  white: 'white__i',
  light_blue: 'light-blue__i',
};

const backgroundClasses: Record<BigImageBackgroundColor, string> = {
  secondary_custom_color: 'secondary__background',
  grey: 'gray__background',
  green: 'green__background',
};

@Component({
  selector: 'big-image-info-text',
  templateUrl: './big-image-info-text.component.html',
  styleUrls: ['./card.css', './big-image-info-text.component.css'],
})
export class BigImageInfoTextComponent {
  readonly iconClass = input('');
  readonly iconColor = input<BigImageIconColor>('dark');
  readonly backgroundColor = input<BigImageBackgroundColor>('grey');
  readonly titleText = input<string | null>('');
  readonly subtitleText = input<string | null>('');
  readonly extraText = input<string | null>('');
  readonly extraCardTexts = input<string[]>([]);
  readonly cardTitleText = input<string | null>('');
  readonly transparentCard = input(false);

  protected readonly iconClasses = computed(
    () => `${this.iconClass()} ${iconClasses[this.iconColor()]} ${backgroundClasses[this.backgroundColor()]}`,
  );
}
