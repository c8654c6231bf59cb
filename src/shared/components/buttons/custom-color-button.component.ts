import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ButtonBackground } from './button-background';
import { ButtonHeight } from './button-height';
import { ButtonWidth } from './button-width';
import { IconAlignment } from './icon-alignment';

const backgroundClasses: Record<ButtonBackground, string> = {
  [ButtonBackground.BLUE]: 'blue__background',
  [ButtonBackground.SECONDARY_CUSTOM_COLOR]: 'secondary-custom-color__background',
  [ButtonBackground.TRANSPARENT]: 'transparent__background',
  [ButtonBackground.GREY]: 'grey__background',
  [ButtonBackground.RED]: 'red__background',
  [ButtonBackground.WHITE]: 'white__background',
  [ButtonBackground.LIGHT_GREY]: 'light-grey__background',
  [ButtonBackground.GREEN]: 'green__background',
  [ButtonBackground.YELLOW]: 'yellow__background',
  [ButtonBackground.DARK_GREY]: 'dark-grey__background',
  [ButtonBackground.LIGHT_BLUE]: 'light-blue__background',
};

const widthClasses: Record<ButtonWidth, string> = {
  [ButtonWidth.FIT_CONTENT]: 'fit-content__width',
  [ButtonWidth.FULL]: 'full__width',
};

const heightClasses: Record<ButtonHeight, string> = {
  [ButtonHeight.NORMAL]: 'normal__height',
  [ButtonHeight.MEDIUM]: 'medium__height',
  [ButtonHeight.SMALL]: 'small__height',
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
  readonly iconAlignment = input(IconAlignment.LEFT);
  readonly background = input<ButtonBackground>(ButtonBackground.BLUE);
  readonly height = input<ButtonHeight>(ButtonHeight.NORMAL);
  readonly width = input<ButtonWidth>(ButtonWidth.FIT_CONTENT);
  readonly isSubmitButton = input(false);
  readonly textUppercase = input(false);
  readonly boxShadow = input(false);
  readonly disabled = input(false);
  readonly pointerEventsDisabled = input(false);

  readonly buttonClick = output();

  protected readonly IconAlignment = IconAlignment;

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
