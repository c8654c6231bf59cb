import { TestBed } from '@angular/core/testing';
import { LoaderService } from '@app/core/feedback/loader.service';
import { LanguageService } from '@app/core/language/language.service';
import { ApplicationService } from '@app/core/session/application.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { answer, provideCore, settle, toaster, until } from '@app/testing/core';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { LoginPage } from './login.page';

describe('LoginPage', () => {
  const overlay = { incrementCounter: vi.fn(), decrementCounter: vi.fn() };
  let endLogin: (success: boolean) => void;
  const hasRefused = vi.fn(() => false);
  const standardLogin = vi.fn(() => new Promise<boolean>((resolve) => (endLogin = resolve)));

  async function start(isPersonalized = true) {
    standardLogin.mockClear();
    overlay.incrementCounter.mockClear();
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: LoginAndLogoutBridgeService, useValue: { hasRefused, standardLogin } },
        { provide: LoaderService, useValue: overlay },
      ),
    });
    ApplicationService.clearAppData();
    vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(isPersonalized);
    TestBed.inject(LanguageService).showFirstTexts();
    const fixture = TestBed.createComponent(LoginPage);
    fixture.componentInstance.ionViewDidEnter();
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const submit = async (username: string, password: string) => {
      // A password manager fills them without an event.
      page.querySelector<HTMLInputElement>('#username')!.value = username;
      page.querySelector<HTMLInputElement>('#password')!.value = password;
      page.querySelector<HTMLButtonElement>('[type=submit]')!.click();
      await fixture.whenStable();
    };
    return { fixture, page, submit };
  }

  afterEach(() => vi.restoreAllMocks());

  it('signs in once, before the texts and the centre are loaded', async () => {
    const { fixture, page, submit } = await start();
    expect(page.textContent).toContain('Log in');
    expect(overlay.incrementCounter).not.toHaveBeenCalled();
    await submit(' marta ', ' marta 2027 ');
    await submit('marta', 'marta 2027');
    await until(() => expect(standardLogin).toHaveBeenCalled());
    expect(standardLogin).toHaveBeenCalledExactlyOnceWith({ usernameOrEmail: 'marta', password: ' marta 2027 ' });
    endLogin(false);
    await settle();
    await fixture.whenStable();
    await submit('marta', 'other');
    await until(() => expect(standardLogin).toHaveBeenCalledTimes(2));

    fixture.componentInstance.ionViewWillLeave();
    await fixture.whenStable();
    expect(page.querySelector<HTMLInputElement>('#password')!.value).toBe('');
  });

  it('says beside the fields that they were refused, until one of them changes', async () => {
    const { fixture, page, submit } = await start();
    const marked = () => [...page.querySelectorAll('[aria-invalid=true]')].map(({ id }) => id);
    hasRefused.mockReturnValueOnce(true);
    await submit('marta ', 'wrong');
    await until(() => expect(standardLogin).toHaveBeenCalled());
    endLogin(false);
    await until(() => expect(marked()).toEqual(['username', 'password']));
    expect(page.querySelector('[role=alert]')!.textContent).toContain('Check your username and password');
    const password = page.querySelector<HTMLInputElement>('#password')!;
    password.value = 'wrong2';
    password.dispatchEvent(new Event('input'));
    await fixture.whenStable();
    expect(marked()).toEqual([]);
  });

  it.each([
    ['marta', '', '#password'],
    ['  ', 'marta-2027', '#username'],
  ])('refuses "%s" with "%s" without asking the server', async (username, password, missing) => {
    const { page, submit } = await start();
    await submit(username, password);
    expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith('error_status.400');
    expect(standardLogin).not.toHaveBeenCalled();
    expect(page.querySelector<HTMLButtonElement>('[type=submit]')!.disabled).toBe(false);
    expect(page.querySelector('[aria-invalid=true]')).toBe(page.querySelector(missing));
    expect(page.querySelector('[role=alert]')!.textContent).toContain('Check your username and password');
  });

  it.each([
    { name: 'a generic edition', isPersonalized: false, center: null, hasSignUp: true, hasIdCard: false },
    {
      name: 'an open centre',
      isPersonalized: true,
      center: { allow_front_signup: true, identity_card_login_enabled: true },
      hasSignUp: true,
      hasIdCard: true,
    },
    { name: 'a closed centre', isPersonalized: true, center: { allow_front_signup: false }, hasSignUp: false, hasIdCard: false },
  ])('offers what $name allows', async ({ isPersonalized, center, hasSignUp, hasIdCard }) => {
    const { fixture, page } = await start(isPersonalized);
    expect(page.textContent!.includes('Create your account')).toBe(!isPersonalized);
    if (center) {
      const application = { id_application: 5, time: {}, address: {}, currency: {}, ...center };
      expect(answer('application/getApplication.php', { status: 200, data: { application } })).not.toHaveProperty('token');
    }
    await settle();
    await fixture.whenStable();
    expect(page.textContent!.includes('Create your account')).toBe(hasSignUp);
    expect(page.querySelector('label')!.textContent).toBe(hasIdCard ? 'id_card' : 'Username');
  });
});
