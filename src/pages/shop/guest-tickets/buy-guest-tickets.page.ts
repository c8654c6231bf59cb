import { Component, computed, type ElementRef, inject, signal, viewChild, viewChildren } from '@angular/core';
import { type AbstractControl, FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { type AppBasicData, ApplicationService } from '@app/core/session/application.service';
import { joinCurrency } from '@app/models/center/app-data';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { GuestTicketInfo } from '@app/models/guest-tickets/guest-ticket';
import { GuestTicketsService } from '@app/services/guest-tickets/guest-tickets.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { controlState } from '@app/shared/forms/control-state';
import { FormItemComponent } from '@app/shared/forms/form-item.component';
import { cleanPhoneNumber, FormService, isPhoneNumber } from '@app/shared/forms/form.service';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddGuestTicketsCase, type GuestTicketData } from '@app/use-cases/shop/add-guest-tickets.case';
import { firstValueFrom } from 'rxjs';
import { GuestTicketDatesRowComponent } from './guest-ticket-dates-row.component';

enum GuestTicketFormControl {
  TICKET_QUANTITY = 1,
  FIRST_NAME = 2,
  LAST_NAME = 3,
  EMAIL = 4,
  PHONE = 5,
}

interface Offer {
  /** Null when it could not be read; the tickets are sold all the same. */
  center?: AppBasicData | null;
  ticket: GuestTicketInfo;
}

/** Sells tickets to whoever has the link. */
@Component({
  selector: 'app-buy-guest-tickets',
  imports: [GuestTicketDatesRowComponent, ReactiveFormsModule, SharedComponentsModule],
  templateUrl: './buy-guest-tickets.page.html',
  styleUrl: './buy-guest-tickets.page.css',
})
export class BuyGuestTicketsPage {
  private readonly addGuestTicketsCase = inject(AddGuestTicketsCase);
  private readonly applicationService = inject(ApplicationService);
  private readonly datesService = inject(DatesService);
  private readonly formService = inject(FormService);
  private readonly guestTicketsService = inject(GuestTicketsService);
  private readonly loaderService = inject(LoaderService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);

  private readonly link = readLink(inject(ActivatedRoute));
  protected readonly offer = load({ params: () => this.link ?? undefined, ask: () => this.loadOffer() });

  private readonly quantityField = viewChild<ElementRef<HTMLInputElement>>('quantityField');
  private readonly textFields = viewChildren(FormItemComponent);

  private readonly quantityControl = new FormControl<number | string | null>(1, {
    nonNullable: true,
    validators: [Validators.required, Validators.min(1), Validators.pattern('[0-9]*'), (control) => this.checkLimit(control)],
  });
  protected readonly form = new FormGroup({
    [GuestTicketFormControl.TICKET_QUANTITY]: this.quantityControl,
    [GuestTicketFormControl.FIRST_NAME]: newTextControl([Validators.required]),
    [GuestTicketFormControl.LAST_NAME]: newTextControl([Validators.required]),
    [GuestTicketFormControl.EMAIL]: newTextControl(this.formService.generateEmailValidators(true)),
    [GuestTicketFormControl.PHONE]: newTextControl([isPhoneNumber]),
  });
  protected readonly quantity = controlState(signal(this.quantityControl));
  protected readonly total = computed(() => {
    const { center, ticket } = this.offer.value()!;
    const amount = roundToCents(ticket.price * Math.max(0, Number(this.quantity().value) || 0));
    return center ? joinCurrency(amount, center.currency) : String(amount);
  });

  /** Sold, and not known to be paid. */
  private openSale: GuestTicketData | null = null;

  protected readonly buyTickets = action(async () => {
    // Closed before its message came, the last payment may have been made all the same.
    if (this.openSale && !(await this.isUnpaid(this.openSale))) return;
    this.form.markAllAsTouched();
    if (this.form.invalid) {
      this.toasterService.showErrorMessage('error.13');
      this.focusFirstWrongField();
      return;
    }
    const { guestTicketData: sale } = await whileLoading(this.loaderService, () => this.sendForm());
    if (!sale) {
      this.toasterService.showErrorMessage();
    } else if (!sale.paymentUrl) {
      this.toasterService.showSuccessMessage();
      this.showTickets(sale);
    } else {
      const { success } = await this.paymentsService.payOnline(sale.paymentUrl);
      if (success === ResponseStatus.SUCCESS) {
        this.showTickets(sale);
      } else {
        this.openSale = sale;
        await this.isUnpaid(sale);
      }
    }
  });

  protected readonly controlIds = GuestTicketFormControl;

  constructor() {
    if (!this.link) this.routingService.goToErrorView();
  }

  protected ticketIsAvailable(): boolean {
    return this.offer.value()!.ticket.isAvailable(new Date());
  }

  /** Null when the sale has begun, or is over. */
  protected saleBegins(): { day: string; time: string } | null {
    const { ticket } = this.offer.value()!;
    if (!ticket.isYetToCome(new Date())) return null;
    const begin = parseDate(ticket.availableSince!);
    return {
      day: this.datesService.getShortDateWithWeekday(begin).toLowerCase(),
      time: this.datesService.getTimeInHoursMinutes(begin),
    };
  }

  /** The field may hold a text. */
  protected addQuantity(change: 1 | -1): void {
    this.quantityControl.setValue(Number(this.quantityControl.value) + change);
  }

  private async loadOffer(): Promise<Offer | null> {
    const { idApplication, idTicket } = this.link!;
    const [center, ticket] = await Promise.all([
      firstValueFrom(this.applicationService.getAppBasicData(idApplication)),
      firstValueFrom(this.guestTicketsService.getTicketInfo(idTicket, idApplication)),
    ]);
    if (ticket === undefined) this.routingService.goToErrorView();
    return ticket ? { center, ticket } : null;
  }

  private checkLimit(control: AbstractControl) {
    const limit = this.offer.value()?.ticket.maxUserPurchase ?? null;
    return limit === null ? null : Validators.max(limit)(control);
  }

  private focusFirstWrongField(): void {
    if (this.quantityControl.invalid) this.quantityField()?.nativeElement.focus();
    else
      this.textFields()
        .find(({ id }) => this.form.get(String(id()))?.invalid)
        ?.focus();
  }

  private sendForm() {
    const { TICKET_QUANTITY, FIRST_NAME, LAST_NAME, EMAIL, PHONE } = GuestTicketFormControl;
    const values = this.form.getRawValue();
    return this.addGuestTicketsCase.execute({
      ...this.link!,
      quantity: Number(values[TICKET_QUANTITY]),
      firstName: values[FIRST_NAME],
      lastName: values[LAST_NAME],
      email: values[EMAIL],
      phone: cleanPhoneNumber(values[PHONE]),
    });
  }

  /** Paid tickets are shown. Without an answer nothing is sold anew. */
  private async isUnpaid(sale: GuestTicketData): Promise<boolean> {
    const { idApplication } = this.link!;
    const bought = this.guestTicketsService.getBoughtGuestTickets(sale.idGuest, idApplication, sale.signature);
    const tickets = await firstValueFrom(bought);
    if (!tickets) return false;
    this.openSale = null;
    if (tickets.length > 0) this.showTickets(sale);
    return tickets.length === 0;
  }

  /** The next guest on this device finds an empty form. */
  private showTickets({ idGuest, signature }: GuestTicketData): void {
    this.form.reset();
    this.routingService.goToGuestTicketsDetails(this.link!.idApplication, idGuest, signature);
  }
}

function newTextControl(validators: ValidatorFn[]): FormControl<string> {
  return new FormControl('', { nonNullable: true, validators });
}

/** Null when an id is missing in it. */
function readLink({ snapshot: { paramMap } }: ActivatedRoute) {
  const [idApplication, idTicket] = ['idApplication', 'idTicket'].map((name) => Number(paramMap.get(name)));
  return idApplication && idTicket ? { idApplication, idTicket } : null;
}
