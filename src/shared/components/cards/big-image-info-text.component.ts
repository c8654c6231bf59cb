import { Component, computed, input } from '@angular/core';
import { BigImageBackgroundColor } from './big-image-background-color';
import { BigImageIconColor } from './big-image-icon-color';

const iconClasses: Record<BigImageIconColor, string> = {
  [BigImageIconColor.DARK]: 'dark__i',
  [BigImageIconColor.GRAY]: 'gray__i',
  [BigImageIconColor.GREEN]: 'green__i',
  [BigImageIconColor.RED]: 'red__i',
  [BigImageIconColor.BLUE]: 'blue__i',
  [BigImageIconColor.WHITE]: 'white__i',
  [BigImageIconColor.LIGHT_BLUE]: 'light-blue__i',
};

const backgroundClasses: Record<BigImageBackgroundColor, string> = {
  [BigImageBackgroundColor.SECONDARY_CUSTOM_COLOR]: 'secondary__background',
  [BigImageBackgroundColor.GREY]: 'gray__background',
  [BigImageBackgroundColor.GREEN]: 'green__background',
};

@Component({
  selector: 'big-image-info-text',
  templateUrl: './big-image-info-text.component.html',
  styleUrls: ['./card.css', './big-image-info-text.component.css'],
})
export class BigImageInfoTextComponent {
  readonly iconClass = input('');
  readonly iconColor = input<BigImageIconColor>(BigImageIconColor.DARK);
  readonly backgroundColor = input<BigImageBackgroundColor>(BigImageBackgroundColor.GREY);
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
