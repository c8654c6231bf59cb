import { Component } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';

@Component({
  selector: 'custom-spinner',
  imports: [IonSpinner],
  template: '<ion-spinner />',
  styles: `
    :host {
      display: grid;
      place-content: center;
      width: 100%;
      height: 100%;
      min-height: var(--space-16);
    }
  `,
})
export class CustomSpinnerComponent {}
