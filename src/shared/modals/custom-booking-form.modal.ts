import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import type { CustomField } from '@app/models/forms/custom-field';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { ModalHeaderComponent } from '../components/headers/modal-header.component';
import { CustomFormComponent } from '../forms/custom-form.component';

/** What the centre asks before a booking. Closes with the answers, keyed for the request. */
@Component({
  selector: 'custom-booking-form-modal',
  imports: [CustomColorButtonComponent, CustomFormComponent, IonContent, ModalHeaderComponent, TranslatePipe],
  template: `
    <modal-header [closingValue]="false" />
    <ion-content>
      <custom-form
        [fields]="fields()"
        formatType="booking"
        [showAsteriskOnRequired]="true"
        subscriptionType="custom_booking_form"
        (formOnSubmit)="modalElement.dismiss($event)"
      />
      <custom-color-button
        background="secondary_custom_color"
        [text]="'book' | translate"
        width="full"
        (buttonClick)="submit()"
      />
    </ion-content>
  `,
  styles: `
    ion-content {
      --padding-bottom: calc(var(--space-6) + var(--ion-safe-area-bottom, 0px));
    }

    custom-form,
    custom-color-button {
      display: block;
      margin: var(--space-4);
    }
  `,
})
export class CustomBookingFormModal {
  readonly fields = input<CustomField[]>([]);

  protected readonly modalElement = inject(IonModalToken);

  protected submit(): void {
    CustomFormComponent.customBookingFormSubject.next();
  }
}
