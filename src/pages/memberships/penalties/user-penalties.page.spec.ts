import { DialogService } from '@app/core/feedback/dialog.service';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { UserPenalty } from '@app/models/penalties/user-penalty';
import { PaymentsService } from '@app/services/payments/payments.service';
import { PenaltiesService } from '@app/services/penalties/penalties.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { UserPenaltiesPage } from './user-penalties.page';

const penalty = (idUserPenalty: number, totalDueToPay: number, penaltyUntil: string | null = null) =>
  UserPenalty.of({ idUserPenalty, namePenalty: `P${idUserPenalty}`, totalDueToPay, penaltySince: '2020-01-01', penaltyUntil });
const payOnline = vi.fn<PaymentsService['payOnline']>();

let answer: UserPenalty[] | null;
let fixture: ComponentFixture<UserPenaltiesPage>;
const element = () => fixture.nativeElement as HTMLElement;
const names = () => [...element().querySelectorAll('h2')].map(({ textContent }) => textContent);
const payAll = () => element().querySelector<HTMLButtonElement>('fixed-button button');

function expectSoon(check: () => void): Promise<void> {
  return until(() => {
    fixture.detectChanges();
    check();
  });
}

beforeEach(() => {
  const getUserPenalties = () => of(answer);
  TestBed.configureTestingModule({
    providers: provideCore({}, { provide: PenaltiesService, useValue: { getUserPenalties } }),
  });
  signIn();
  vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(payOnline.mockReset());
});

it('pays what is due on the tab, and offers none of it again while the server does not answer', async () => {
  answer = [penalty(1, 10), penalty(2, 0), penalty(3, 7, '2020-02-01'), UserPenalty.of({ penaltySince: '2999-01-01' })];
  fixture = TestBed.createComponent(UserPenaltiesPage);
  await expectSoon(() => expect(names()).toEqual(['P1', 'P2']));
  payOnline.mockImplementation(async () => {
    answer = null;
    return { success: ResponseStatus.PROCESS_CANCELLED, data: {} };
  });
  vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockResolvedValue(false);
  payAll()!.click();
  payAll()!.click();
  await expectSoon(() => expect(element().querySelector('[role=alert]')).not.toBeNull());
  expect(payOnline).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/&penalty\[1\]=10$/), null);
  expect(payAll()!.disabled).toBe(true);
});

it('shows as paid what was paid, also without a further answer, and never takes that for no penalties', async () => {
  answer = [penalty(1, 10)];
  fixture = TestBed.createComponent(UserPenaltiesPage);
  await expectSoon(() => expect(payAll()).not.toBeNull());
  answer = null;
  payOnline.mockResolvedValue({ success: ResponseStatus.SUCCESS, data: {} });
  element().querySelector<HTMLElement>('.pay')!.click();
  await expectSoon(() => expect(payAll()).toBeNull());
  expect(names()).toEqual(['P1']);
  fixture = TestBed.createComponent(UserPenaltiesPage);
  await expectSoon(() => expect(element().querySelector('[role=alert]')).not.toBeNull());
  expect(element().querySelector('empty-view')).toBeNull();
});
