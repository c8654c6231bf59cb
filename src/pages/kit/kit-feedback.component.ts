import { Component, inject } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { PaymentOption } from '@app/models/payment/payment-option';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-feedback',
  imports: [CustomColorButtonComponent, KitExampleComponent],
  template: `
    <kit-example name="Toasts" [inline]="true">
      <custom-color-button text="Success" (buttonClick)="toaster.showSuccessMessage()" />
      <custom-color-button text="Error" (buttonClick)="toaster.showErrorMessage()" />
      <custom-color-button text="Warning" (buttonClick)="toaster.showInfoMessage('notAvailable')" />
    </kit-example>
    <kit-example name="Questions" [inline]="true">
      <custom-color-button
        text="Alert"
        (buttonClick)="dialogs.showConfirmationMessage(question, '', 'cancel_booking', 'mmobile.back')"
      />
      <custom-color-button text="Dialog" (buttonClick)="dialogs.openConfirmationDialog(question, '', 'Cancelar reserva')" />
      <custom-color-button text="Prices" (buttonClick)="dialogs.openPriceDialog(prices)" />
    </kit-example>
    <kit-example name="Loader"><custom-color-button text="Two seconds" (buttonClick)="load()" /></kit-example>
  `,
})
export class KitFeedbackComponent {
  private readonly loader = inject(LoaderService);

  protected readonly dialogs = inject(DialogService);
  protected readonly toaster = inject(ToasterService);
  protected readonly question = '¿Cancelar la reserva de hoy?';
  protected readonly prices = [
    { price: 20, text: 'Toda la reserva', mode: PaymentOption.FULL },
    { price: 5, text: 'Señal', mode: PaymentOption.DEPOSIT },
  ];

  protected load(): void {
    this.loader.incrementCounter();
    setTimeout(() => this.loader.decrementCounter(), 2000);
  }
}
