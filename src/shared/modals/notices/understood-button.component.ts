import { Component, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ButtonBackground } from '../../components/buttons/button-background';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { IconAlignment } from '../../components/buttons/icon-alignment';

/** Closes a notice that only had something to say. */
@Component({
  selector: 'understood-button',
  imports: [CustomColorButtonComponent],
  template: `
    <custom-color-button
      iconClass="fal fa-chevron-right"
      [background]="ButtonBackground.TRANSPARENT"
      [iconAlignment]="IconAlignment.RIGHT"
      [text]="text()"
      (buttonClick)="modalElement.dismiss()"
    />
  `,
})
export class UnderstoodButtonComponent {
  readonly text = input('');

  protected readonly modalElement = inject(IonModalToken);
  protected readonly ButtonBackground = ButtonBackground;
  protected readonly IconAlignment = IconAlignment;
}
