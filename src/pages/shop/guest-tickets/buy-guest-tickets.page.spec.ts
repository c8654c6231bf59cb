import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { LanguageService } from '@app/core/language/language.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { BoughtGuestTicket, GuestTicketInfo } from '@app/models/guest-tickets/guest-ticket';
import { GuestTicketsService } from '@app/services/guest-tickets/guest-tickets.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { provideCore, toaster, until } from '@app/testing/core';
import { AddGuestTicketsCase, type AddGuestTicketsParams } from '@app/use-cases/shop/add-guest-tickets.case';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BuyGuestTicketsPage } from './buy-guest-tickets.page';

const { API_ERROR, SUCCESS } = ResponseStatus;

describe("buying a guest's tickets", () => {
  let fixture: ComponentFixture<BuyGuestTicketsPage>;
  let ticket: GuestTicketInfo | null | undefined;
  /** What the server says of the last sale. */
  let bought: BoughtGuestTicket[] | null;
  const execute = vi.fn();
  const pay = vi.fn();
  const showTickets = vi.fn();
  const goToErrorView = vi.fn();

  const page = () => fixture.nativeElement as HTMLElement;
  const quantity = () => page().querySelector<HTMLInputElement>('.quantity input')!;
  const texts = () => Object.values(fixture.componentInstance['form'].getRawValue());
  const sale = (paymentUrl = 'https://pay') => ({
    success: SUCCESS,
    guestTicketData: { idGuest: 5, paymentUrl, signature: 'signed' },
  });

  async function open(): Promise<void> {
    fixture = TestBed.createComponent(BuyGuestTicketsPage);
    await fixture.whenStable();
  }

  async function type(value: string): Promise<void> {
    quantity().value = value;
    quantity().dispatchEvent(new Event('input'));
    await fixture.whenStable();
  }

  async function fillIn(): Promise<void> {
    const names = { 2: 'Iria', 3: 'Sanz', 4: 'iria+talvo@correo.technology', 5: '+34 600 111 222' };
    fixture.componentInstance['form'].patchValue(names);
    await fixture.whenStable();
  }

  async function submit(times = 1): Promise<void> {
    for (let tap = 0; tap < times; tap++) page().querySelector('form')!.dispatchEvent(new Event('submit'));
    await until(() => expect(fixture.componentInstance['buyTickets'].isRunning()).toBe(false));
    await fixture.whenStable();
  }

  beforeEach(() => {
    vi.resetAllMocks();
    // The tests' browser doesn't scroll.
    Element.prototype.scrollIntoView = vi.fn();
    [ticket, bought] = [GuestTicketInfo.of({ name: 'Day', price: 7.5, maxUserPurchase: 4 }), []];
    const snapshot = { paramMap: convertToParamMap({ idApplication: '7', idTicket: '9' }) };
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: ActivatedRoute, useValue: { snapshot } },
        { provide: PaymentsService, useValue: { pay } },
        { provide: GuestTicketsService, useValue: { getTicketInfo: () => of(ticket), getBoughtGuestTickets: () => of(bought) } },
      ),
    });
    vi.spyOn(TestBed.inject(AddGuestTicketsCase), 'execute').mockImplementation(execute);
    const center = { name: 'Talvo', logo: '', currency: { format: 'QS', symbol: '€' } };
    vi.spyOn(TestBed.inject(ApplicationService), 'getAppBasicData').mockReturnValue(of(center as never));
    vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(true);
    vi.spyOn(TestBed.inject(RoutingService), 'goToErrorView').mockImplementation(goToErrorView);
    vi.spyOn(TestBed.inject(RoutingService), 'goToGuestTicketsDetails').mockImplementation(showTickets);
  });

  it('counts on from what was typed, and says what is wrong with it', async () => {
    await open();
    await type('2');
    page().querySelector<HTMLElement>('.quantity button:last-of-type')!.click();
    await fixture.whenStable();
    expect(quantity().value).toBe('3');
    expect(page().querySelector('.action-bar__price')!.textContent).toBe('22.5€');
    for (const [value, error] of [
      ['5', 'error.incorrect_range_value'],
      ['0', 'error.incorrect_range_value'],
      ['1.5', 'error.24'],
      ['', 'required'],
      ['4', ''],
    ]) {
      await type(value!);
      expect(page().querySelector('#quantity-note')!.textContent!.trim()).toBe(error);
    }
    await submit();
    expect(toaster.showErrorMessage).toHaveBeenCalledWith('error.13');
    expect(execute).not.toHaveBeenCalled();
  });

  it('sells the last one once, shows it, and leaves no name to the next guest', async () => {
    execute.mockResolvedValue(sale());
    pay.mockImplementation(async () => {
      ticket = undefined;
      return true;
    });
    await open();
    await fillIn();
    await submit(2);
    expect(execute.mock.calls).toEqual([[expect.objectContaining<Partial<AddGuestTicketsParams>>({ idTicket: 9, quantity: 1 })]]);
    expect(showTickets.mock.calls).toEqual([[7, 5, 'signed']]);
    expect(goToErrorView).not.toHaveBeenCalled();
    expect(texts()).toEqual([1, '', '', '', '']);
  });

  it('says that it was refused, and keeps what was filled in', async () => {
    execute.mockResolvedValue({ success: API_ERROR, message: 'No' });
    await open();
    await fillIn();
    await submit();
    expect(toaster.showErrorMessage).toHaveBeenCalledWith('No', false);
    expect(texts()).toContain('Iria');
  });

  it('says of free tickets that they may be on their way when the answer is lost, and of others that it failed', async () => {
    execute.mockResolvedValue(NO_ANSWER);
    for (const price of [7.5, 0]) {
      ticket = GuestTicketInfo.of({ name: 'Day', price });
      await open();
      await fillIn();
      await submit();
    }
    expect(toaster.showErrorMessage).toHaveBeenCalledTimes(1);
    expect(toaster.showInfoMessage.mock.calls).toEqual([['guest_tickets_unclear']]);
  });

  it('tells of what was paid in this tab before it sells more, and opens no tickets by itself', async () => {
    const news = () => page().querySelector('.earlier')?.textContent?.trim() ?? '';
    execute.mockResolvedValue(sale());
    pay.mockResolvedValue(false);
    await open();
    await fillIn();
    await submit();
    expect([news(), showTickets.mock.calls, toaster.showInfoMessage.mock.calls]).toEqual(['', [], []]);

    // The bank is slow.
    bought = [BoughtGuestTicket.of({ id: 1, name: 'Day' })];
    await submit();
    expect(news()).toContain('1 × Day · 7.5€');
    expect(execute).toHaveBeenCalledTimes(1);

    // After a reload, without an answer; whoever it is may go on.
    bought = null;
    await open();
    expect(news()).toContain('guest_tickets_unknown');
    await fillIn();
    execute.mockResolvedValue({ success: API_ERROR, message: 'No' });
    await submit();
    expect(execute).toHaveBeenCalledTimes(2);

    bought = [BoughtGuestTicket.of({ id: 1, name: 'Day' })];
    await open();
    expect(showTickets).not.toHaveBeenCalled();
    page().querySelector<HTMLElement>('.earlier > custom-color-button ion-button')!.click();
    expect(showTickets.mock.calls).toEqual([[7, 5, 'signed']]);
    await fixture.whenStable();
    expect(news()).toBe('');
  });

  it('says from when on a ticket is sold', async () => {
    ticket = GuestTicketInfo.of({ name: 'Night', availableSince: '2999-01-01 10:00:00' });
    await open();
    expect(page().textContent).toContain('ticket_on_sale_since');
    expect(page().querySelector('form')).toBeNull();
  });

  it('stays without an answer, and leaves when there is no such ticket', async () => {
    ticket = null;
    await open();
    expect(page().querySelector('.failure')).not.toBeNull();
    expect(goToErrorView).not.toHaveBeenCalled();
    ticket = undefined;
    await open();
    expect(goToErrorView).toHaveBeenCalledWith(null, 'error.4');
  });
});
