import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslateService } from '@ngx-translate/core';
import { describe, expect, it } from 'vitest';
import type { ActivePenalty } from '@app/models/accounts/user-details';
import { provideCore, signIn } from '@app/testing/core';
import { PenaltiesModal } from './penalties.modal';

const TEXTS = {
  access_and_booking_control_restriction: 'No way in, no bookings',
  access_control_forbidden: 'No way in',
  boooking_control_restriction: 'No bookings',
  contact_center_by_penalty: 'Talk to your centre',
  for_date: '(%date%)',
  format_date_day_and_month: '%day% %month%',
  from_and_to: 'From %start_date% to %end_date%',
  inclusive: 'Inclusive',
  'amonths.3': 'Mar',
  'ndays.10': '10',
  'ndays.12': '12',
  no_end_date: 'No end',
  pay_penalty: 'Pay',
  understood: 'Got it',
};

const penalty = (given: Partial<ActivePenalty>): ActivePenalty => ({
  accessRestricted: false,
  bookingRestricted: false,
  bookingMeanwhileRestricted: false,
  startTimestamp: '2020-03-10 00:00:00',
  endTimestamp: '',
  extraFee: 0,
  ...given,
});

describe('PenaltiesModal', () => {
  async function show(...activePenalties: ActivePenalty[]): Promise<HTMLElement> {
    TestBed.configureTestingModule({ providers: provideCore({}, { provide: IonModalToken, useValue: {} }) });
    TestBed.inject(TranslateService).setTranslation('en', TEXTS);
    TestBed.inject(TranslateService).use('en');
    signIn({ activePenalties });
    const fixture = TestBed.createComponent(PenaltiesModal);
    await fixture.whenStable();
    return fixture.nativeElement;
  }

  it.each<[Partial<ActivePenalty>, string]>([
    [{}, ' (No end)'],
    [{ accessRestricted: true }, 'No way in (No end)'],
    [{ bookingRestricted: true, endTimestamp: '2020-03-10 23:59:59' }, 'No bookings (10 mar)'],
    [
      { bookingMeanwhileRestricted: true, accessRestricted: true, endTimestamp: '2020-03-12 23:59:00' },
      'No way in, no bookings from 10 mar to 12 mar (inclusive) ',
    ],
    [{ accessRestricted: true, endTimestamp: '2020-03-12 12:00:00' }, 'No way in from 10 mar to 12 mar'],
    [{ accessRestricted: true, endTimestamp: '2021-03-10 12:00:00' }, 'No way in from 10 mar 2020 to 10 mar 2021'],
  ])('says what is restricted and until when: %o', async (given, line) => {
    const texts = [...(await show(penalty(given))).querySelectorAll('.card p')].map(({ textContent }) => textContent);
    expect(texts).toEqual([line, TEXTS.contact_center_by_penalty]);
  });

  it('offers to pay only what has a price', async () => {
    const buttons = (modal: HTMLElement) => [...modal.querySelectorAll('ion-button')].map((button) => button.textContent.trim());
    expect(buttons(await show(penalty({ extraFee: 12 }), penalty({})))).toEqual([TEXTS.pay_penalty, TEXTS.understood]);
    TestBed.resetTestingModule();
    expect(buttons(await show(penalty({})))).toEqual([TEXTS.understood]);
  });
});
