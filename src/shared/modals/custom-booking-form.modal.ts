import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import type { CustomField } from '@app/models/forms/custom-field';
import { ButtonBackground } from '../components/buttons/button-background';
import { ButtonWidth } from '../components/buttons/button-width';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { ModalHeaderComponent } from '../components/headers/modal-header.component';
import { CustomFormComponent } from '../forms/custom-form.component';
import { CustomFormItemsBackground, CustomFormSubscriptionType } from '../forms/custom-form-options';
import { FormatType } from '../forms/format-type';

/** What the centre asks before a booking. Closes with the answers, keyed for the request. */
@Component({
  selector: 'custom-booking-form-modal',
  imports: [CustomColorButtonComponent, CustomFormComponent, IonContent, ModalHeaderComponent, TranslatePipe],
  template: `
    <modal-header [closingValue]="false" />
    <ion-content>
      <custom-form
        [fields]="fields()"
        [formatType]="FormatType.BOOKING"
        [itemsBackground]="CustomFormItemsBackground.LIGHT_BLUE"
        [showAsteriskOnRequired]="true"
        [subscriptionType]="CustomFormSubscriptionType.CUSTOM_BOOKING_FORM"
        (formOnSubmit)="modalElement.dismiss($event)"
      />
      <custom-color-button
        [background]="ButtonBackground.SECONDARY_CUSTOM_COLOR"
        [text]="'book' | translate"
        [width]="ButtonWidth.FULL"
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
  protected readonly ButtonBackground = ButtonBackground;
  protected readonly ButtonWidth = ButtonWidth;
  protected readonly CustomFormItemsBackground = CustomFormItemsBackground;
  protected readonly CustomFormSubscriptionType = CustomFormSubscriptionType;
  protected readonly FormatType = FormatType;

  protected submit(): void {
    CustomFormComponent.customBookingFormSubject.next();
  }
}
