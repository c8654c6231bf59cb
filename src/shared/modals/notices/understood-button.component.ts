import { Component, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';

/** The only button of a notice; closes it. */
@Component({
  selector: 'understood-button',
  imports: [CustomColorButtonComponent],
  template: `
    <custom-color-button
      iconClass="fal fa-chevron-right"
      background="transparent"
      iconAlignment="right"
      width="full"
      [text]="text()"
      (buttonClick)="modalElement.dismiss()"
    />
  `,
})
export class UnderstoodButtonComponent {
  readonly text = input('');

  protected readonly modalElement = inject(IonModalToken);
}
