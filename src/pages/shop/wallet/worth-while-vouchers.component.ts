import { Component, inject, input } from '@angular/core';
import type { WorthWhileVoucher } from '@app/models/bookings/worth-while-voucher';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** Says that a voucher would make a booking cheaper, and how much. A tap shows those on sale. */
@Component({
  selector: 'worth-while-vouchers',
  imports: [SharedComponentsModule],
  template: `
    <custom-color-icon-button
      buttonColor="light_blue"
      iconBackground="secondary_custom"
      iconClass="far fa-lightbulb-on"
      textColor="black"
      [noMargin]="true"
      [text]="booking().getWorthiestVoucher() | worthiestVoucherPipe"
      (click)="vouchersService.openWorthWhileVouchersSheet(booking().worthWhileVouchers)"
    />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class WorthWhileVouchersComponent {
  protected readonly vouchersService = inject(VouchersService);

  readonly booking = input.required<{
    readonly worthWhileVouchers: readonly WorthWhileVoucher[];
    getWorthiestVoucher(): WorthWhileVoucher | null;
  }>();
}
