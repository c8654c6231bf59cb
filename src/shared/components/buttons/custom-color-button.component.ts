import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { ButtonBackground } from './button-background';
import type { ButtonHeight } from './button-height';
import type { ButtonWidth } from './button-width';
import type { IconAlignment } from './icon-alignment';

const backgroundClasses: Record<ButtonBackground, string> = {
  blue: 'blue__background',
  secondary_custom_color: 'secondary-custom-color__background',
  transparent: 'transparent__background',
  grey: 'grey__background',
  red: 'red__background',
  white: 'white__background',
  light_grey: 'light-grey__background',
  green: 'green__background',
  yellow: 'yellow__background',
  dark_grey: 'dark-grey__background',
  light_blue: 'light-blue__background',
};

const widthClasses: Record<ButtonWidth, string> = {
  fit_content: 'fit-content__width',
  full: 'full__width',
};

const heightClasses: Record<ButtonHeight, string> = {
  normal: 'normal__height',
  medium: 'medium__height',
  small: 'small__height',
};

@Component({
  selector: 'custom-color-button',
  imports: [IonButton],
  templateUrl: './custom-color-button.component.html',
  styleUrl: './custom-color-button.component.css',
})
export class CustomColorButtonComponent {
  readonly text = input<string | null>('');
  readonly iconClass = input('');
  readonly iconAlignment = input<IconAlignment>('left');
  readonly background = input<ButtonBackground>('blue');
  readonly height = input<ButtonHeight>('normal');
  readonly width = input<ButtonWidth>('fit_content');
  readonly isSubmitButton = input(false);
  readonly textUppercase = input(false);
  readonly boxShadow = input(false);
  readonly disabled = input(false);
  readonly pointerEventsDisabled = input(false);

  readonly buttonClick = output();

  protected readonly classes = computed(() =>
    [
      backgroundClasses[this.background()],
      widthClasses[this.width()],
      heightClasses[this.height()],
      this.textUppercase() && 'text-uppercase',
      this.boxShadow() && 'box-shadow',
      this.pointerEventsDisabled() && 'no-pointer-events',
    ]
      .filter(Boolean)
      .join(' '),
  );

  protected onClick(): void {
    if (!this.disabled()) this.buttonClick.emit();
  }
}
