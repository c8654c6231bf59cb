import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { LanguageService } from '@app/core/language/language.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData } from '@app/models/center/app-data';
import { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { ActivitiesService } from '@app/services/activities/activities.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { waitAfterChoice } from '../list/wait-after-choice';
import { ActivityMonthSessionsComponent } from './activity-month-sessions.component';

type Answer = ActivitySessionDto[] | null;

const session = (idActivityCalendar: number, nameActivity: string, day: string) =>
  ActivitySessionDto.of({ idActivityCalendar, nameActivity, startTimestamp: `${day} 10:00:00`, endTimestamp: `${day} 11:00:00` });

describe('the sessions of a month', () => {
  let requests: { start: Date; end: Date; answer: Subject<Answer> }[];
  let fixture: ComponentFixture<ActivityMonthSessionsComponent>;
  /** Tells every observer that what it watches is in view. */
  let scrollToEnd: () => void;

  const element = () => fixture.nativeElement as HTMLElement;
  const shown = () => [...element().querySelectorAll('h2, text-row .title')].map(({ textContent }) => textContent?.trim());

  async function reply(request: number, sessions: Answer): Promise<void> {
    requests[request]!.answer.next(sessions);
    requests[request]!.answer.complete();
    await fixture.whenStable();
  }

  beforeEach(async () => {
    vi.useFakeTimers({ now: new Date(2027, 2, 10, 12), toFake: ['Date'] });
    const callbacks = new Set<(entries: { isIntersecting: boolean }[]) => void>();
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        constructor(private readonly callback: () => void) {}
        observe = ({ role }: Element) => role === 'status' && callbacks.add(this.callback);
        disconnect = () => callbacks.delete(this.callback);
      },
    );
    scrollToEnd = () => callbacks.forEach((callback) => callback([{ isIntersecting: true }]));
    requests = [];
    TestBed.configureTestingModule({ providers: provideCore() });
    signIn();
    vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(new AppData()));
    vi.spyOn(TestBed.inject(LanguageService), 'getLanguages').mockReturnValue(of([]));
    vi.spyOn(TestBed.inject(ActivitiesService), 'getActivitySessions').mockImplementation((start, _, end = start) => {
      const answer = new Subject<Answer>();
      requests.push({ start, end, answer });
      return answer;
    });
    fixture = TestBed.createComponent(ActivityMonthSessionsComponent);
    fixture.detectChanges();
    await until(() => expect(requests).toHaveLength(1));
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
    delete (Element.prototype as Partial<Element>).scrollIntoView;
  });

  it('begin today, go on as long as there are some, and stay searched', async () => {
    expect([requests[0]!.start, requests[0]!.end].map((date) => date.getDate())).toEqual([10, 31]);
    await reply(0, [session(1, 'Yoga', '2027-03-12'), session(2, 'Pilates', '2027-03-12')]);
    await until(() => expect(shown()).toEqual(['12 march 2027', 'Yoga', 'Pilates']));
    const field = element().querySelector('search-row ion-input')!;
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: 'yóga' } }));

    scrollToEnd();
    scrollToEnd();
    expect(requests).toHaveLength(2);
    await reply(1, [session(3, 'Pilates', '2027-04-02'), session(4, 'Yoga', '2027-04-03')]);
    await until(() => expect(shown()).toEqual(['12 march 2027', 'Yoga', '03 april 2027', 'Yoga']));

    scrollToEnd();
    await reply(2, []);
    await until(() => expect(shown().at(-1)).toBe('may'));
    scrollToEnd();
    expect(requests).toHaveLength(3);
  });

  it('open at the first one that has not begun, once, and mute what is over', async () => {
    const scrolledTo: (string | null)[] = [];
    Element.prototype.scrollIntoView = function (this: Element) {
      scrolledTo.push(this.querySelector('.title')!.textContent);
    };
    const today = ['09', '10', '11', '12'].map((hour, index) =>
      ActivitySessionDto.of({
        idActivityCalendar: index + 1,
        nameActivity: `at ${hour}`,
        startTimestamp: `2027-03-10 ${hour}:30:00`,
        endTimestamp: `2027-03-10 ${hour}:59:00`,
      }),
    );
    await reply(0, today);
    await until(() => expect(scrolledTo).toEqual(['at 12']));
    expect(element().querySelectorAll('.disabled__item')).toHaveLength(3);
    scrollToEnd();
    await reply(1, [session(9, 'Yoga', '2027-04-02')]);
    await until(() => expect(shown()).toContain('Yoga'));
    expect(scrolledTo).toHaveLength(1);
  });

  it('offer to try again when the next ones fail, and keep the month', async () => {
    await reply(0, [session(1, 'Yoga', '2027-03-12')]);
    await until(() => expect(shown()).toHaveLength(2));
    scrollToEnd();
    await reply(1, null);
    await until(() => expect(element().querySelector('custom-color-button')).not.toBeNull());
    expect(shown()).toEqual(['12 march 2027', 'Yoga']);
    element().querySelector<HTMLElement>('custom-color-button ion-button')!.click();
    await until(() => expect(requests).toHaveLength(3));
    expect(requests[2]!.start.getMonth()).toBe(3);
  });
});

it('asks at once first and again, but after a choice only for the last one', async () => {
  vi.useFakeTimers();
  try {
    const asked: number[] = [];
    const afterChoice = waitAfterChoice(1000);
    const days = [1, 2, 3].map((day) => new Date(2027, 2, day));
    const ask = (day: number) => afterChoice(days[day]!, of(day)).subscribe((answer) => asked.push(answer));
    ask(0);
    ask(0);
    expect(asked).toEqual([0, 0]);
    ask(1).unsubscribe();
    ask(2);
    await vi.advanceTimersByTimeAsync(999);
    expect(asked).toEqual([0, 0]);
    await vi.advanceTimersByTimeAsync(1);
    expect(asked).toEqual([0, 0, 2]);
  } finally {
    vi.useRealTimers();
  }
});
