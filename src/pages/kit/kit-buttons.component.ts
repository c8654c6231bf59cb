/*
 * Supplies sample colour names for trying out the shared button components. There is no state and
 * no logic, only two constant lists for the template to read.
 */
import { Component } from '@angular/core';
import type { BackgroundColorClass } from '@app/models/common/enumerations';
import type { ButtonBackground } from '@app/shared/components/buttons/button-background';
import { CustomBackButtonComponent } from '@app/shared/components/buttons/custom-back-button.component';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomColorIconButtonComponent } from '@app/shared/components/buttons/custom-color-icon-button.component';
import { FixedButtonComponent } from '@app/shared/components/buttons/fixed-button.component';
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
  /**
   * The type rejects a misspelt name but does not notice a missing one: a background newly added
   * to `ButtonBackground` has to be added here by hand to be shown.
   */
  protected readonly backgrounds: ButtonBackground[] = [
    'blue',
    'secondary_custom_color',
    'transparent',
    'grey',
    'red',
    'white',
    'light_grey',
    'green',
    'yellow',
    'dark_grey',
    'light_blue',
  ];
  /**
   * These are whole CSS class names ending in `__background`, unlike the bare names in
   * `backgrounds`, so the two lists cannot stand in for each other.
   */
  protected readonly roundColors: BackgroundColorClass[] = [
    'secondary-custom-color__background',
    'assertive__background',
    'grey__background',
    'green__background',
    'light-grey__background',
    'dark-blue__background',
    'error__background',
    'yellow__background',
  ];
}
