/*
 * Chooses between the total and the deposit, then leaves rounding and currency to
 * `PriceWithCurrencyPipe`, whose stream it returns.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { Observable } from 'rxjs';
import { PaymentOption } from '@app/models/payment/payment-option';
import { PriceWithCurrencyPipe } from './price-with-currency.pipe';

/** What the member pays now for the chosen payment option. */
@Pipe({ name: 'bookingsPrice' })
export class BookingsPricePipe implements PipeTransform {
  private readonly priceWithCurrencyPipe = inject(PriceWithCurrencyPipe);

  transform(paymentMode: PaymentOption, totalDueToPay: number, deposit: number): Observable<string> {
    // Every option other than `FULL` shows the deposit, including one added later.
    return this.priceWithCurrencyPipe.transform(paymentMode === PaymentOption.FULL ? totalDueToPay : deposit);
  }
}
