import { Component, computed, input, output } from '@angular/core';
import { CustomImgComponent } from '../controls/custom-img.component';
import type { UserRowTextColor } from './user-row-text-color';
import type { UserRowTextSize } from './user-row-text-size';

const sizeClasses: Record<UserRowTextSize, string> = {
  smaller: 'smaller-size-bottom__text',
  small: 'small-size-bottom__text',
  normal: 'normal-size-bottom__text',
};

const colorClasses: Record<UserRowTextColor, string> = {
  default: 'default-color-bottom__text',
  blue: 'blue-color-bottom__text',
};

@Component({
  selector: 'user-row',
  imports: [CustomImgComponent],
  templateUrl: './user-row.component.html',
  styleUrls: ['../buttons/icon-only.css', './user-row.component.css'],
})
export class UserRowComponent {
  readonly avatar = input<string | null>('');
  readonly topText = input<string | null>('');
  readonly bottomText = input<string | null>('');
  readonly bottomTextLabel = input<string | null>('');
  readonly bottomTextsSize = input<UserRowTextSize>('normal');
  readonly bottomTextColor = input<UserRowTextColor>('default');
  readonly boldBottomText = input(false);
  readonly hideBottomLine = input(false);
  readonly customIconClass = input('');
  readonly imgSpaceLeft = input(false);
  /** What a screen reader says of the icon. */
  readonly iconLabel = input<string>();

  readonly iconClick = output();

  protected readonly sizeClass = computed(() => sizeClasses[this.bottomTextsSize()]);
  protected readonly textClasses = computed(
    () => `${this.boldBottomText() ? 'bold__text ' : ''}${colorClasses[this.bottomTextColor()]}`,
  );
}
