import { Component } from '@angular/core';
import { BackgroundColorClass } from '@app/models/common/enumerations';
import { BackButtonColor } from '@app/shared/components/buttons/back-button-color';
import { ButtonBackground } from '@app/shared/components/buttons/button-background';
import { ButtonHeight } from '@app/shared/components/buttons/button-height';
import { ButtonWidth } from '@app/shared/components/buttons/button-width';
import { ColorIconButtonColor } from '@app/shared/components/buttons/color-icon-button-color';
import { ColorIconButtonIconBackground } from '@app/shared/components/buttons/color-icon-button-icon-background';
import { ColorIconButtonTextColor } from '@app/shared/components/buttons/color-icon-button-text-color';
import { CustomBackButtonComponent } from '@app/shared/components/buttons/custom-back-button.component';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomColorIconButtonComponent } from '@app/shared/components/buttons/custom-color-icon-button.component';
import { FixedButtonComponent } from '@app/shared/components/buttons/fixed-button.component';
import { IconAlignment } from '@app/shared/components/buttons/icon-alignment';
import { IconButtonColor } from '@app/shared/components/buttons/icon-button-color';
import { IconButtonComponent } from '@app/shared/components/buttons/icon-button.component';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-buttons',
  imports: [
    CustomBackButtonComponent,
    CustomColorButtonComponent,
    CustomColorIconButtonComponent,
    FixedButtonComponent,
    IconButtonComponent,
    KitExampleComponent,
  ],
  templateUrl: './kit-buttons.component.html',
})
export class KitButtonsComponent {
  protected readonly BackButtonColor = BackButtonColor;
  protected readonly BackgroundColorClass = BackgroundColorClass;
  protected readonly ButtonBackground = ButtonBackground;
  protected readonly ButtonHeight = ButtonHeight;
  protected readonly ButtonWidth = ButtonWidth;
  protected readonly Color = ColorIconButtonColor;
  protected readonly Disc = ColorIconButtonIconBackground;
  protected readonly IconAlignment = IconAlignment;
  protected readonly IconButtonColor = IconButtonColor;
  protected readonly TextColor = ColorIconButtonTextColor;

  protected readonly backgrounds = Object.values(ButtonBackground).filter((value) => typeof value === 'number');
  protected readonly roundColors = Object.values(BackgroundColorClass);
}
