import { TestBed } from '@angular/core/testing';
import { Language, LanguageId } from '@app/models/center/language';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { CourseSession } from '@app/models/courses/course-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { WaitingListMode } from '@app/models/sessions/waiting-list';
import { answer, provideCore, signIn, toaster } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { ActivitiesService } from './activities.service';
import { SessionsService } from './sessions.service';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn({ age: 30 });
});

describe('the calendar', () => {
  const service = () => TestBed.inject(ActivitiesService);
  const day = new Date(2027, 2, 5);

  it('is asked for day by day, and tells no answer from no sessions', async () => {
    const ofDay = firstValueFrom(service().getActivitySessions(day, 4));
    const sent = answer('activities/getActivitiesCalendar.php', { status: 200, data: { activities_calendar: [] } });
    expect(sent).toMatchObject({ start_timestamp: '05-03-2027', end_timestamp: '05-03-2027', id_category_activity: '4' });
    expect(await ofDay).toEqual([]);

    const ofMonth = firstValueFrom(service().getActivitySessions(day, null, new Date(2027, 2, 31)));
    const { end_timestamp, id_category_activity } = answer('activities/getActivitiesCalendar.php', null, 500);
    expect([end_timestamp, id_category_activity]).toEqual(['31-03-2027', undefined]);
    expect(await ofMonth).toBeNull();
  });

  it('tells a refused message from one without an answer', async () => {
    const sending = service().sendMessage(12, 'Hello');
    answer('activities/sendMessage.php', { status: 400, error: 1 });
    expect((await sending).message).toBe('error.8');
    const unanswered = service().sendMessage(12, 'Hello');
    answer('activities/sendMessage.php', null, 500);
    expect(await unanswered).toEqual(NO_ANSWER);
  });

  const filter = { showOnlyMyAge: false, selectedLanguages: [] };
  const english = Language.of({ id: LanguageId.ENGLISH, name: 'English' });
  it.each([
    [{}, filter, true],
    [{ idCategory: 2 }, { ...filter, selectedCategory: { id: 2 } }, true],
    [{ idCategory: 2 }, { ...filter, selectedCategory: { id: 3 } }, false],
    [{ venues: [{ id: 1, name: 'A' }] }, { ...filter, selectedVenue: { id: 2, name: 'B' } }, false],
    [{ idLanguage: LanguageId.SPANISH }, { ...filter, selectedLanguages: [english] }, false],
    [{ minAge: 18, maxAge: 30 }, { ...filter, showOnlyMyAge: true }, true],
    [{ minAge: 3, maxAge: 10 }, { ...filter, showOnlyMyAge: true }, false],
    [{ minAge: 40, maxAge: null }, { ...filter, showOnlyMyAge: true }, true],
  ])('shows %o under %o: %s', (session, wanted, isShown) => {
    expect(service().activitySessionsFilter(ActivitySessionDto.of(session), wanted as never)).toBe(isShown);
  });

  it('goes by the age of who is signed in now', () => {
    const forChildren = ActivitySessionDto.of({ minAge: 3, maxAge: 10 });
    expect(service().activitySessionsFilter(forChildren, { ...filter, showOnlyMyAge: true })).toBe(false);
    signIn({ idUser: 4, age: 8 });
    expect(service().activitySessionsFilter(forChildren, { ...filter, showOnlyMyAge: true })).toBe(true);
  });

  it('stands in one block, or in one for each chosen language that has sessions', () => {
    const sessions = [LanguageId.SPANISH, LanguageId.ENGLISH, null, LanguageId.SPANISH].map((idLanguage, index) =>
      ActivitySessionDto.of({ idActivityCalendar: index, idLanguage }),
    );
    const rows = [...sessions, { idActivityCalendar: 9 }].map(({ idActivityCalendar }) => ({
      idActivityCalendar,
      idActivity: 1,
      textRowData: {},
    }));
    const [spanish, french] = [
      Language.of({ id: LanguageId.SPANISH, name: 'Spanish' }),
      Language.of({ id: LanguageId.FRENCH, name: 'French' }),
    ];
    const blocks = service().getSortedActivityRows(rows, [english, french, spanish], sessions);
    expect(blocks.map(({ language, textRowData }) => [language, ...textRowData.map((row) => row.idActivityCalendar)])).toEqual([
      ['English', 1],
      ['Spanish', 0, 3],
    ]);
    expect(service().getSortedActivityRows(rows, [], sessions)).toEqual([{ textRowData: rows }]);
    expect(service().sortAndGroupFilteredSessionsByLanguage(filter, [])).toEqual([]);
  });
});

describe('one session', () => {
  const load = (activity_calendar: object | null, reply: object = { status: 200, data: { activity_calendar } }) => {
    const session = firstValueFrom(TestBed.inject(SessionsService).getUserSession(12));
    answer('activities/getUserActivityCalendar.php', reply);
    return session;
  };

  it.each([
    [{ is_course: true, user_info: { user_attending: true } }, CourseSession],
    [{ user_info: { user_attending: true } }, ActivitySessionAttended],
    [{ user_info: { user_attending: false } }, ActivitySessionOption],
  ])('%o is what it is to the member', async (reply, kind) => {
    expect(await load(reply)).toBeInstanceOf(kind);
  });

  const trainer = '<p><strong>trainer: </strong>Ana &lt;b&gt;Gil&lt;/b&gt;</p>';
  it.each([
    ['Ana <b>Gil</b>', '<p>Stretch</p>', `${trainer}<p>Stretch</p>`],
    ['Ana <b>Gil</b>', 'Bring:\n- water', `${trainer}<p>Bring:\n- water</p>`],
    [null, '<p>Stretch</p>', '<p>Stretch</p>'],
  ])('names its trainer, if any, as a text: %s, %j', async (trainer_name, description, shown) => {
    expect(await load({ trainer_name, description })).toMatchObject({ description: shown });
  });

  it('is none once it was deleted, and the member is told', async () => {
    expect(await load(null, { status: 400, error: 1 })).toBe(false);
    expect(toaster.showErrorMessage).toHaveBeenCalledOnce();
  });

  it('has an ordered waiting list unless the centre says that it is open', async () => {
    const ask = async (data: object) => {
      const settings = firstValueFrom(TestBed.inject(SessionsService).getWaitingListSettings());
      answer('settings/waiting-lists', { status: 200, data });
      return (await settings)?.mode;
    };
    expect(await ask({ waiting_list_mode: 0 })).toBe(WaitingListMode.OPEN);
    expect(await ask({})).toBe(WaitingListMode.ORDERED);
  });
});
