import { HttpTestingController } from '@angular/common/http/testing';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CoursesService } from '@app/services/courses/courses.service';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { provideCore, signIn, toaster } from '@app/testing/core';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CourseBookingAction } from './course-actions';
import { CourseDetailsPage } from './course-details.page';

const paymentCountDown = { bookedTimestamp: new Date(), deadTimeStamp: new Date(), secondsToDead: 60 };
const unpaid = CourseUserAttended.of({
  idCourse: 82,
  name: 'Pilates',
  computedPrice: 100,
  totalPaid: 20,
  dueToPay: 80,
  canPay: true,
  paymentCountDown,
});
const paid = CourseUserAttended.of({ idCourse: 82, name: 'Pilates', totalPaid: 80 });

let fixture: ComponentFixture<CourseDetailsPage>;
let closePayment: () => void;
const getUserCourse = vi.fn();
const executeWithCountdown = vi.fn();
const goToBackPage = vi.fn();

async function run(milliseconds = 0): Promise<void> {
  await vi.advanceTimersByTimeAsync(milliseconds);
  fixture.detectChanges();
}

const payButton = () => (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.action-bar ion-button');

beforeEach(async () => {
  vi.useFakeTimers();
  getUserCourse.mockReset().mockReturnValue(of(unpaid));
  executeWithCountdown.mockReset().mockReturnValue(new Promise<void>((resolve) => (closePayment = resolve)));
  goToBackPage.mockReset();
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: CenterPlaces, useValue: { getVenues: () => of([]) } },
      { provide: CoursesService, useValue: { getUserCourse, canPayCourse: (course: CourseUserAttended) => course.canPay } },
      { provide: FeatureFlagsService, useValue: { isFeatureDone: async () => true } },
      { provide: PayUseCase, useValue: { executeWithCountdown } },
    ),
  });
  signIn();
  const routingService = TestBed.inject(RoutingService);
  vi.spyOn(routingService, 'readState').mockReturnValue({ idCourse: 82 });
  vi.spyOn(routingService, 'goToBackPage').mockImplementation(goToBackPage);
  fixture = TestBed.createComponent(CourseDetailsPage);
  await run();
  await run();
});

afterEach(() => void vi.useRealTimers());

it('goes back when the place was lost, which the server tells, but never from below another page', async () => {
  const page = fixture.nativeElement as HTMLElement;
  page.dispatchEvent(new Event('ionViewWillLeave'));
  await run(60_000);
  expect(goToBackPage).not.toHaveBeenCalled();

  page.dispatchEvent(new Event('ionViewWillEnter'));
  for (const [now, told] of [
    [paid, 0],
    [CourseOption.of({ idCourse: 82 }), 1],
  ] as const) {
    getUserCourse.mockReturnValue(of(CourseUserAttended.of({ ...unpaid })));
    fixture.componentInstance['loaded'].reload();
    await run();
    getUserCourse.mockReturnValue(of(now));
    await run(60_000);
    await run();
    expect([toaster.showInfoMessage.mock.calls.length, goToBackPage.mock.calls.length]).toEqual([told, told]);
  }
});

it('tells of a place whose time to pay ran out below the question about leaving, and sends nothing', async () => {
  let confirm = (): void => undefined;
  const answer = new Promise<boolean>((resolve) => (confirm = () => resolve(true)));
  vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockReturnValue(answer);
  fixture.componentInstance['marked'].set(CourseBookingAction.LEAVE);
  getUserCourse.mockReturnValue(of(CourseOption.of({ idCourse: 82 })));
  await run(60_000);
  expect(toaster.showInfoMessage).not.toHaveBeenCalled();
  confirm();
  await run();
  expect([toaster.showInfoMessage.mock.calls.length, goToBackPage.mock.calls.length]).toEqual([1, 1]);
  TestBed.inject(HttpTestingController).verify();
});

it('lets an open payment decide, and offers nothing until the server has told the result', async () => {
  payButton()!.click();
  payButton()!.click();
  await run(60_000);
  expect(executeWithCountdown).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ totalDueToPay: 80 }));
  expect(goToBackPage).not.toHaveBeenCalled();

  const answer = new Promise<CourseUserAttended>((resolve) => setTimeout(() => resolve(paid), 1000));
  getUserCourse.mockReturnValue(answer);
  closePayment();
  await run();
  payButton()!.click();
  await run(1000);
  await run();
  expect(executeWithCountdown).toHaveBeenCalledTimes(1);
  expect(payButton()).toBeNull();
  expect(goToBackPage).not.toHaveBeenCalled();
});
