import { TestBed } from '@angular/core/testing';
import { LanguageService } from '@app/core/language/language.service';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import type { Reply } from '@app/models/common/reply';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { ActivityCalendarBuilder } from './activity-calendar.builder';

const TEXTS: Readonly<Record<string, string>> = { 'error.joinActivity.9': 'Busy then' };

describe('ActivityCalendarBuilder', () => {
  let builder: ActivityCalendarBuilder;
  let allowShowAttendance: boolean;

  beforeEach(() => {
    allowShowAttendance = false;
    TestBed.configureTestingModule({
      providers: [
        { provide: TranslateService, useValue: { instant: (key: string) => TEXTS[key] ?? key } },
        { provide: ApplicationService, useValue: { getApplicationData: () => of({ allowShowAttendance }) } },
        { provide: LanguageService, useValue: { getLanguages: () => of([{ id: 2, name: 'Español' }]) } },
        { provide: DatesService, useValue: { getTimeInHoursMinutes: (text: string) => text.slice(11, 16) } },
      ],
    });
    builder = TestBed.inject(ActivityCalendarBuilder);
  });

  async function row(entry: Reply) {
    const session = builder.buildActivitySessionDto({ n_capacity: '10', n_capacity_waiting_list: 2, ...entry });
    return (await builder.buildTextRowDTOs([session]))[0].textRowData;
  }

  it.each<[string, Reply, string, string, string, string]>([
    // session -> occupancy, its colour, badge of the member, alert
    ['with places', { n_inscribed: '9', user_info: { can_join: true } }, 'available', 'green', '', ''],
    ['full, to wait for', { n_inscribed: 10, n_waiting_list: 1 }, 'waiting_list_available', 'yellow', '', 'alert'],
    ['full, error 6', { n_inscribed: 10, n_waiting_list: 2, user_info: { errors: 6 } }, 'full', 'error', '', ''],
    ['refused', { n_inscribed: 3, user_info: { errors: 28 } }, 'available', 'error', '', 'alert'],
    ['booked', { n_inscribed: 10, n_waiting_list: 2, user_info: { user_attending: true } }, 'attending', 'green', 'green', ''],
    ['waited for', { n_inscribed: 9, user_info: { user_waiting: true } }, 'inWaitingList', 'yellow', 'yellow', ''],
  ])('a session %s', async (_, entry, text, color, badge, alert) => {
    expect(await row(entry)).toMatchObject({
      colorText: text,
      colorTextColor: `${color}__color`,
      circleIcon: badge && 'fas fa-check',
      circleIconBackground: badge && `${badge}__background`,
      littleIcon: alert && 'fal fa-seal-exclamation',
      badgeText: '',
      endIcon: 'fal fa-users',
    });
  });

  it('shows numbers where the centre allows them, but never of a cancelled session', async () => {
    allowShowAttendance = true;
    const entry = {
      n_inscribed: 3,
      id_language: '2',
      start_timestamp: '2027-03-10 18:00:00',
      end_timestamp: '2027-03-10 19:00:00',
    };
    expect(await row(entry)).toMatchObject({ colorText: '3/10', languageName: 'Español', startTexts: ['18:00', '19:00'] });
    expect(await row({ ...entry, cancelled: true, id_language: 8, user_info: { user_attending: true } })).toMatchObject({
      colorText: '',
      colorTextColor: 'green__color',
      circleIcon: 'fas fa-check',
      badgeText: 'cancelled',
      badgeColor: 'error__background',
      endIcon: '',
      languageName: '',
    });
  });

  it.each<[string, Reply, string, string]>([
    // session -> form of its numbers, what is read aloud
    ['with places', { n_inscribed: 4, user_info: { can_join: true } }, '', 'available'],
    ['full, to wait for', { n_inscribed: 10, n_waiting_list: 1 }, 'outlined__text', 'waiting_list_available'],
    ['full', { n_inscribed: 10, n_waiting_list: 2, user_info: { errors: 6 } }, 'filled__text', 'full'],
    ['at the time of another one', { n_inscribed: 4, user_info: { errors: 9 } }, '', 'available. Busy then'],
    ['refused without a text', { n_inscribed: 4, user_info: { errors: 99 } }, '', 'available'],
    ['booked', { n_inscribed: 10, user_info: { user_attending: true } }, '', 'attending'],
    ['booked and cancelled', { cancelled: true, user_info: { user_attending: true } }, '', 'attending'],
  ])('says the state of a session %s without its colours', async (_, entry, colorTextForm, hiddenText) => {
    allowShowAttendance = true;
    expect(await row(entry)).toMatchObject({ colorTextForm, hiddenText });
  });

  it('keeps an age limit of 0 apart from none', () => {
    expect(builder.buildActivitySessionDto({ min_age: 0, max_age: '12' })).toMatchObject({ minAge: 0, maxAge: 12 });
    expect(builder.buildActivitySessionDto({ min_age: null })).toMatchObject({ minAge: null, maxAge: null });
  });
});
