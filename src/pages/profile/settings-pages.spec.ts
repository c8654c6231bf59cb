import { TestBed } from '@angular/core/testing';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { ApplicationService } from '@app/core/session/application.service';
import { type CommunicationPreferences, UserDetails } from '@app/models/accounts/user-details';
import { AppData } from '@app/models/center/app-data';
import { ResponseStatus } from '@app/models/common/enumerations';
import { provideCore, settle, signIn } from '@app/testing/core';
import { AllowDasGateCase } from '@app/use-cases/settings/allow-das-gate.case';
import { ChangePictureCase } from '@app/use-cases/settings/change-picture.case';
import { SaveCommunicationPreferencesCase } from '@app/use-cases/settings/save-communication-preferences.case';
import { SavePrivacySettingsCase } from '@app/use-cases/settings/save-privacy-settings.case';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { CommunicationSettingsPage } from './communication/communication-settings.page';
import { PrivacySettingsPage } from './privacy/privacy-settings.page';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const save = vi.fn();
const allowDasGate = vi.fn();
const changePicture = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  save.mockResolvedValue({ success: PROCESS_CANCELLED });
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: AllowDasGateCase, useValue: { execute: allowDasGate } },
      { provide: ChangePictureCase, useValue: { execute: changePicture } },
      { provide: SaveCommunicationPreferencesCase, useValue: { execute: save } },
      { provide: SavePrivacySettingsCase, useValue: { execute: save } },
    ),
  });
});

async function open(page: typeof CommunicationSettingsPage | typeof PrivacySettingsPage, isLoaded = true) {
  // The server has what `signIn` has stored.
  const reload = vi.spyOn(TestBed.inject(LoggedSessionService), 'reloadUserDetailsData').mockResolvedValue(isLoaded);
  const fixture = TestBed.createComponent<unknown>(page);
  const element: HTMLElement = fixture.nativeElement;
  await settle();
  await fixture.whenStable();
  const toggles = () => [...element.querySelectorAll<HTMLIonToggleElement>('ion-toggle')];
  return {
    element,
    reload,
    states: () => toggles().map(({ checked }) => checked),
    flip: async (index: number) => {
      const toggle = toggles()[index];
      toggle.checked = !toggle.checked;
      toggle.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: toggle.checked } }));
      await settle();
      await fixture.whenStable();
    },
    leave: async () => {
      element.dispatchEvent(new Event('ionViewWillLeave'));
      await settle();
      return save.mock.lastCall?.[0];
    },
  };
}

it.each([CommunicationSettingsPage, PrivacySettingsPage])(
  '%o asks for the settings on each entry, and sends none unseen or unchanged',
  async (type) => {
    signIn();
    const page = await open(type, false);
    expect(await page.leave()).toBeUndefined();
    page.reload.mockResolvedValue(true);
    page.element.dispatchEvent(new Event('ionViewWillEnter'));
    await settle();
    expect(page.reload).toHaveBeenCalledTimes(2);
    expect(await page.leave()).toBeUndefined();
    page.element.dispatchEvent(new Event('ionViewWillEnter'));
    await settle();
    await page.flip(1);
    expect(await page.leave()).toBeDefined();
  },
);

describe('the switch for all e-mails', () => {
  const kinds: CommunicationPreferences = {
    receiveEmails: true,
    receiveConversationEmails: true,
    receiveEventEmails: true,
    receiveMarketingPromotions: true,
    receiveNewsletters: false,
  };

  it('turns the kinds off, and brings them back as they were', async () => {
    signIn({ communicationPreferences: kinds });
    const page = await open(CommunicationSettingsPage);
    await page.flip(0);
    expect(page.states()).toEqual([false, false, false, false, false]);
    await page.flip(0);
    expect(page.states()).toEqual([true, false, true, true, true]);
    await page.flip(1);
    expect(await page.leave()).toEqual({ ...kinds, receiveNewsletters: true });
  });

  it('that was off leaves the kinds as they are', async () => {
    signIn({ communicationPreferences: { ...kinds, receiveEmails: false } });
    const page = await open(CommunicationSettingsPage);
    expect(page.states()).toEqual([false, false, true, true, true]);
    await page.flip(0);
    expect(await page.leave()).toEqual(kinds);
  });
});

describe('entering by the face', () => {
  const FACE = 3;

  beforeEach(() => ApplicationService.setAppData(AppData.of({ name: 'Talvo', hasDasGateConfiguration: true })));

  it.each([
    ['accepted', SUCCESS, true],
    ['declined', PROCESS_CANCELLED, false],
    ['not to be had', API_ERROR, false],
  ])('needs terms that are %s', async (_, success, isAllowed) => {
    signIn({ age: 30, picture: 'photo.jpg' });
    allowDasGate.mockResolvedValue({ success });
    const page = await open(PrivacySettingsPage);
    await page.flip(FACE);
    expect(page.states()[FACE]).toBe(isAllowed);
    const allowed = { ...new UserDetails().privacySettings, allowDasGateAccess: true };
    expect(await page.leave()).toEqual(isAllowed ? allowed : undefined);
    expect(changePicture).not.toHaveBeenCalled();
  });

  it('is not allowed by a page left before the terms are accepted', async () => {
    signIn({ age: 30 });
    allowDasGate.mockReturnValue(new Promise(() => undefined));
    const page = await open(PrivacySettingsPage);
    await page.flip(FACE);
    await page.flip(0);
    expect(await page.leave()).toMatchObject({ allowDasGateAccess: false });
  });

  it('is not offered to a child', async () => {
    signIn({ age: 13 });
    const page = await open(PrivacySettingsPage);
    expect(page.states()).toHaveLength(FACE);
    expect(page.element.textContent).toContain('dasgate_age_warning');
  });
});
