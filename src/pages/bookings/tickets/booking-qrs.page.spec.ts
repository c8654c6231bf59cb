/*
 * Exercises the ticket page from the outside, by its rendered text, its buttons and the calls that
 * reach stubbed services. Each test that loads something first fills `answers`, the queue from
 * which the stubbed sessions service takes one entry per request, and then calls `open`, which
 * builds the route and creates the page. The payment, the error view and the number of requests
 * are watched through mocks that all tests share.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { LanguageService } from '@app/core/language/language.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { SessionsService } from '@app/services/activities/sessions.service';
import { provideCore, until } from '@app/testing/core';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BookingQRsPage } from './booking-qrs.page';

// Only `append` is stubbed, which is enough for drawing on the page; making a PDF would also need
// `getRawData`.
vi.mock('qr-code-styling', () => ({
  default: class {
    append = () => undefined;
  },
}));

const booking = (totalDueToPay: number) => ({
  sessionTicketQRsData: {
    activityName: 'Yoga',
    userFullName: 'Marta Soler',
    startTimestamp: '2027-03-10 18:30:00',
    endTimestamp: '2027-03-10 19:30:00',
    ticketQRs: ['one', 'two'],
    totalDueToPay,
  },
  errorText: null,
});

describe('the public ticket page', () => {
  let fixture: ComponentFixture<BookingQRsPage>;
  let answers: (object | null)[];
  // Each request takes the next answer, and an empty queue gives null, so a test must list as many
  // answers as it expects requests.
  const getSessionTicketQRsData = vi.fn(() => of(answers.shift() ?? null));
  const standardExecute = vi.fn();
  const goToErrorView = vi.fn();
  const page = () => fixture.nativeElement as HTMLElement;
  const tap = (selector: string) => page().querySelector<HTMLElement>(selector)!.click();

  // The ids are strings, as in a real route. The spies must be set after the module is configured
  // and before the component is created, because the page starts loading on its own.
  function open(signature = 'signed'): void {
    const ids = { idApplication: '7', idActivityCalendar: '5', idUser: '3' };
    const snapshot = { paramMap: convertToParamMap(ids), queryParamMap: convertToParamMap({ signature }) };
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: ActivatedRoute, useValue: { snapshot } },
        { provide: SessionsService, useValue: { getSessionTicketQRsData } },
        { provide: FeatureFlagsService, useValue: { isFeatureDone: async () => true } },
        { provide: PayUseCase, useValue: { standardExecute } },
      ),
    });
    vi.spyOn(TestBed.inject(ApplicationService), 'getAppBasicData').mockReturnValue(of({ name: 'Talvo', logo: '' } as never));
    vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(true);
    vi.spyOn(TestBed.inject(RoutingService), 'goToErrorView').mockImplementation(goToErrorView);
    fixture = TestBed.createComponent(BookingQRsPage);
  }

  // Clears the recorded calls but keeps the implementations, so the sessions stub goes on serving
  // `answers`.
  beforeEach(() => void vi.clearAllMocks());

  it('asks nobody to pay again while the codes that were paid for are late', async () => {
    // The first load owes 6.5; after the payment come no answer, a booking that still owes 6.5,
    // and at last one that owes 0 and shows its codes.
    answers = [booking(6.5), null, booking(6.5), booking(0)];
    standardExecute.mockResolvedValue(true);
    open();
    await until(() => expect(page().querySelectorAll('.hidden')).toHaveLength(2));
    expect(page().querySelector('article dashed-button')).toBeNull();
    tap('tickets-message ion-button');
    // A second tap while the payment is under way must not start another, which the single call
    // counted at the end proves.
    tap('tickets-message ion-button');
    // The payment causes request 2 and the first tap on the awaited button request 3; the second
    // tap causes request 4, which brings the codes.
    for (const times of [2, 3]) {
      await until(() => expect(getSessionTicketQRsData).toHaveBeenCalledTimes(times));
      await fixture.whenStable();
      // A tap on a disabled button would be lost, so the loop waits until the reload has released
      // it.
      await until(() => expect(page().querySelector('.awaited ion-button')).toHaveProperty('disabled', false));
      expect(page().textContent).not.toContain('pay_booking');
      tap('.awaited ion-button');
    }
    await until(() => expect(page().querySelectorAll('article dashed-button')).toHaveLength(2));
    expect(standardExecute).toHaveBeenCalledTimes(1);
    expect(standardExecute.mock.calls[0][0]).toMatchObject({ id: 5, totalDueToPay: 6.5, myIds: { idUser: 3, idApplication: 7 } });
  });

  it('says why a link opens nothing', async () => {
    answers = [{ sessionTicketQRsData: null, errorText: 'run out' }];
    open();
    await until(() => expect(goToErrorView).toHaveBeenCalledWith('error.7003', 'run out'));
  });

  // An empty signature makes the link unreadable. `answers` is not set here because no request may
  // happen.
  it('asks nothing with half a link', async () => {
    open('');
    await fixture.whenStable();
    expect(goToErrorView).toHaveBeenCalledWith();
    expect(getSessionTicketQRsData).not.toHaveBeenCalled();
  });
});
