import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CoursesService, type UserCourse } from '@app/services/courses/courses.service';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import { ProgrammedLeaveUseCase } from '@app/use-cases/courses/programmed-leave.case';
import { defer, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CourseDropOutPage } from './course-drop-out.page';

const course = (currentLeaveProgrammedDate: string | null) =>
  CourseUserAttended.of({
    idCourse: 71,
    startDate: '2027-03-01 19:00:00',
    endDate: '2027-04-01 20:00:00',
    leaveLimitDate: '2027-04-01 23:59:00',
    currentLeaveProgrammedDate,
  });

let fixture: ComponentFixture<CourseDropOutPage>;
const refused = { success: ResponseStatus.API_ERROR, message: 'Not today' };
const setDate = vi.fn<ProgrammedLeaveUseCase['setDate']>(async () => refused);
const goToBackPage = vi.fn(async () => undefined);

async function run(): Promise<void> {
  for (let turn = 0; turn < 3; turn++) {
    fixture.detectChanges();
    await settle();
  }
}

async function open(look: () => UserCourse): Promise<void> {
  vi.useFakeTimers({ now: new Date(2027, 2, 10, 23, 50), toFake: ['Date'] });
  for (const mock of [setDate, goToBackPage]) mock.mockClear();
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: CoursesService, useValue: { getUserCourse: () => defer(() => of(look())) } },
      { provide: ProgrammedLeaveUseCase, useValue: { setDate } },
    ),
  });
  signIn();
  const routingService = TestBed.inject(RoutingService);
  // What it was opened with may be old: the browser's forward button leads here too.
  const dropOutCourseData = { idCourse: 71, leaveDate: '2027-03-20', limitDate: '2027-04-01 23:59:00' };
  vi.spyOn(routingService, 'readState').mockReturnValue({ dropOutCourseData });
  vi.spyOn(routingService, 'goToBackPage').mockImplementation(goToBackPage);
  fixture = TestBed.createComponent(CourseDropOutPage);
  await run();
}

it.each([
  ['none, and offers tomorrow', null, '11-03-2027', true],
  ['a later one', '2027-03-15', '15-03-2027', true],
  ['today, which stays as it is', '2027-03-10', '10-03-2027', false],
])('shows the last day as it stands now: %s', async (_, programmed, day, isSent) => {
  await open(() => course(programmed));
  const page = fixture.nativeElement as HTMLElement;
  expect(page.querySelector('ion-input')!.value).toBe(day);
  expect(page.querySelector('.stay') !== null).toBe(programmed !== null);
  [...page.querySelectorAll<HTMLElement>('ion-button')].find(({ textContent }) => textContent?.trim() === 'confirm')!.click();
  await run();
  expect([setDate.mock.calls.length, goToBackPage.mock.calls.length]).toEqual(isSent ? [1, 0] : [0, 1]);
});

it('sends the day that was offered before midnight, tells the refusal and offers the next', async () => {
  await open(() => course(null));
  vi.setSystemTime(new Date(2027, 2, 11, 0, 10));
  await fixture.componentInstance['confirm']();
  await run();
  expect(setDate).toHaveBeenCalledExactlyOnceWith(71, new Date(2027, 2, 11));
  expect(toaster.showErrorMessage).toHaveBeenCalledWith('Not today', false);
  expect([fixture.componentInstance['form']().value.day, goToBackPage.mock.calls.length]).toEqual([new Date(2027, 2, 12), 0]);
});

it('goes back once when there is nothing to leave any more', async () => {
  await open(() => CourseOption.of({ idCourse: 71 }));
  expect(goToBackPage).toHaveBeenCalledOnce();
});
