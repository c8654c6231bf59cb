import { Component, computed, DestroyRef, ElementRef, inject, signal } from '@angular/core';
import { type AbstractControl, FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { LanguageService } from '@app/core/language/language.service';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { whenIdle } from '@app/core/loading/when-idle';
import { RoutingService } from '@app/core/navigation/routing.service';
import { type AppBasicData, ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { joinCurrency } from '@app/models/center/app-data';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DONE, NO_ANSWER, NOT_DONE } from '@app/models/common/use-case-result';
import { parseDate } from '@app/models/common/parse-date';
import type { GuestTicketInfo } from '@app/models/guest-tickets/guest-ticket';
import { GuestTicketsService } from '@app/services/guest-tickets/guest-tickets.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { controlState } from '@app/shared/forms/control-state';
import { focusFirstWrongField } from '@app/shared/forms/focus-field';
import { cleanPhoneNumber, FormService, isPhoneNumber } from '@app/shared/forms/form.service';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import {
  AddGuestTicketsCase,
  type AddGuestTicketsParams,
  type EarlierSale,
  type GuestSale,
} from '@app/use-cases/shop/add-guest-tickets.case';
import { TranslateService } from '@ngx-translate/core';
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
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly formService = inject(FormService);
  private readonly guestTicketsService = inject(GuestTicketsService);
  private readonly languageService = inject(LanguageService);
  private readonly loaderService = inject(LoaderService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  private readonly link = readLink(inject(ActivatedRoute));
  protected readonly offer = load({
    params: () => this.link ?? undefined,
    ask: () => this.languageService.withTexts(() => this.loadOffer()),
  });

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

  /** What was to be paid on this device before, by whomever: it names the tickets, and nobody. */
  protected readonly earlierSales = load({
    params: () => this.link?.idApplication,
    ask: (idApplication) => this.addGuestTicketsCase.lookAtSales(idApplication),
    once: true,
  });
  /** Paid, or nobody knows. */
  protected readonly news = computed(() => (this.earlierSales.value() ?? []).filter(({ tickets }) => tickets?.length !== 0));

  protected readonly buyTickets = action(async () => {
    this.form.markAllAsTouched();
    if (this.form.invalid) {
      this.toasterService.showErrorMessage('error.13');
      focusFirstWrongField(this.element);
      return;
    }
    if (await this.hasMoreNews()) return;
    const order = this.readForm();
    const { ticket } = this.offer.value()!;
    const [name, price] = [ticket.name, this.total()];
    const result = await this.addGuestTicketsCase.execute(order);
    const { guestTicketData } = result;
    if (!guestTicketData) {
      // What is free may be on its way to the guest; else nothing was paid yet.
      if (result.isUnanswered && ticket.price === 0) this.toasterService.showInfoMessage('guest_tickets_unclear');
      else this.changeService.tell(result.isUnanswered ? NOT_DONE : result);
      return;
    }
    const { paymentUrl, ...access } = guestTicketData;
    const sale: GuestSale = {
      ...access,
      idApplication: order.idApplication,
      name,
      quantity: order.quantity,
      price,
      at: Date.now(),
    };
    if (!paymentUrl) {
      this.toasterService.showSuccessMessage();
      this.showTickets(sale);
    } else {
      await this.pay(paymentUrl, sale);
    }
  });

  protected readonly controlIds = GuestTicketFormControl;

  constructor() {
    if (!this.link) this.routingService.goToErrorView();
    // Who has paid must see the tickets, also when a new release has taken the old files away meanwhile.
    void whenIdle()
      .then(() => import('./guest-tickets-details.page'))
      .catch(() => undefined);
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
    // The last ones may just have been sold, to this guest.
    if ((center === undefined || ticket === undefined) && !this.offer.value())
      this.routingService.goToErrorView(null, this.translateService.instant('error.4'));
    return ticket ? { center, ticket } : null;
  }

  private checkLimit(control: AbstractControl) {
    const limit = this.offer.value()?.ticket.maxUserPurchase ?? null;
    return limit === null ? null : Validators.max(limit)(control);
  }

  private readForm(): AddGuestTicketsParams {
    const { TICKET_QUANTITY, FIRST_NAME, LAST_NAME, EMAIL, PHONE } = GuestTicketFormControl;
    const values = this.form.getRawValue();
    return {
      ...this.link!,
      quantity: Number(values[TICKET_QUANTITY]),
      firstName: values[FIRST_NAME],
      lastName: values[LAST_NAME],
      email: values[EMAIL],
      phone: cleanPhoneNumber(values[PHONE]),
    };
  }

  /** Looks again before something is sold. The next tap goes on, whatever the guest has read. */
  private async hasMoreNews(): Promise<boolean> {
    const read = this.news().map(toldOf);
    const sales = await whileLoading(this.loaderService, () => this.addGuestTicketsCase.lookAtSales(this.link!.idApplication));
    this.earlierSales.set(sales);
    const hasMore = this.news().some((sale) => !read.includes(toldOf(sale)));
    if (hasMore) setTimeout(() => this.element.querySelector('info-notice')?.scrollIntoView({ block: 'center' }));
    return hasMore;
  }

  private async pay(paymentUrl: string, sale: GuestSale): Promise<void> {
    this.addGuestTicketsCase.remember(sale);
    const result = await this.changeService.run({
      request: async () => ((await this.paymentsService.pay(paymentUrl)) ? DONE : NO_ANSWER),
      look: () => this.addGuestTicketsCase.getTickets(sale),
      found: ({ length }) => ({ success: length ? ResponseStatus.SUCCESS : ResponseStatus.PROCESS_CANCELLED }),
      unclear: 'since_last_try.unclear',
    });
    const isPaid = this.changeService.tell(result);
    if (this.destroyRef.destroyed) return;
    if (isPaid) this.showTickets(sale);
    // Nobody could say it a moment ago.
    else if (result.isTold) await this.hasMoreNews();
  }

  /** The next guest on this device finds an empty form. */
  private showTickets(sale: GuestSale): void {
    this.form.reset();
    this.openTickets(sale);
  }

  protected openTickets(sale: GuestSale): void {
    this.earlierSales.set((this.earlierSales.value() ?? []).filter(({ idGuest }) => idGuest !== sale.idGuest));
    this.routingService.goToGuestTicketsDetails(sale.idApplication, sale.idGuest, sale.signature);
  }

  /** In the server's words, as far as it has answered. */
  protected describe({ at, name, price, quantity, tickets }: EarlierSale): string {
    const what = tickets ? `${tickets.length} × ${tickets[0]!.name}` : `${quantity} × ${name}`;
    const time = new Date(at);
    const when = `${this.datesService.getShortDate(time)}, ${this.datesService.getTimeInHoursMinutes(time)}`;
    return [what, price, when].join(' · ');
  }
}

const toldOf = ({ idGuest, tickets }: EarlierSale): string => `${idGuest} ${tickets !== null}`;

function newTextControl(validators: ValidatorFn[]): FormControl<string> {
  return new FormControl('', { nonNullable: true, validators });
}

/** Null when an id is missing in it. */
function readLink({ snapshot: { paramMap } }: ActivatedRoute) {
  const [idApplication, idTicket] = ['idApplication', 'idTicket'].map((name) => Number(paramMap.get(name)));
  return idApplication && idTicket ? { idApplication, idTicket } : null;
}
