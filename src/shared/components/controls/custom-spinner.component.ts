import { Component } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';

@Component({
  selector: 'custom-spinner',
  imports: [IonSpinner, TranslatePipe],
  template: `
    <ion-spinner [attr.aria-label]="'loading' | translate" />
  `,
  styles: `
    :host {
      display: grid;
      place-content: center;
      width: 100%;
      height: 100%;
      min-height: var(--space-16);
    }
  `,
  host: { 'aria-busy': 'true' },
})
export class CustomSpinnerComponent {}
