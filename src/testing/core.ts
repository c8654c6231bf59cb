import { provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import type { EnvironmentProviders, Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { provideTexts } from '@app/core/language/provide-texts';
import { TokenService } from '@app/core/storage/token.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { environment } from '@app/environments/environment';
import { UserDetails } from '@app/models/accounts/user-details';
import type { Reply } from '@app/models/common/reply';
import { provideMobileKit } from '@app/core/overlays/provide-mobile-kit';
import { vi } from 'vitest';
import { provideScriptedDevice } from './device';

const newToaster = () => ({
  showErrorMessage: vi.fn(),
  showInfoMessage: vi.fn(),
  showMessageWithButton: vi.fn(),
  showSuccessMessage: vi.fn(),
});

/** The toasts of the running test. */
export const toaster = newToaster();

/** The app core on a scripted device, with a server that a test answers for and toasts that it can read. */
export function provideCore(
  device: Parameters<typeof provideScriptedDevice>[0] = {},
  ...more: (Provider | EnvironmentProviders)[]
): (Provider | EnvironmentProviders)[] {
  // Requests of earlier tests that nobody answered time out later, and must not count here.
  Object.assign(toaster, newToaster());
  return [
    provideMobileKit(),
    provideRouter([]),
    provideHttpClient(withInterceptorsFromDi()),
    provideHttpClientTesting(),
    provideTexts(),
    provideScriptedDevice(device),
    { provide: LoaderService, useValue: { incrementCounter: () => undefined, decrementCounter: () => undefined } },
    { provide: ToasterService, useValue: { ...toaster } },
    ...more,
  ];
}

/** Signs a member in on the device, as a finished sign-in leaves it. */
export function signIn(details: Partial<UserDetails> = {}): UserDetails {
  const user = UserDetails.of({ idUser: 3, idApplication: 7, username: 'marta', ...details });
  const records = TestBed.inject(SessionRecords);
  records.setMyCredentials({ usernameOrEmail: user.username, password: 'secret' });
  TestBed.inject(TokenService).setSportTokens('token', 'recovery');
  records.setMyDetails(user);
  return user;
}

/** Answers the one open request to this path. Gives its parameters. */
export function answer(path: string, reply: Reply | null, status = 200): Record<string, string> {
  const request = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.split('?')[0] === environment.apiUrl + path);
  request.flush(reply, { status, statusText: 'answered' });
  return Object.fromEntries(new URLSearchParams(request.request.body ?? request.request.url.split('?')[1]));
}

/** Answers each look after a lost answer, until the result is known. */
export async function answerLooks<T>(result: Promise<T>, ...look: Parameters<typeof answer>): Promise<T> {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  let isKnown = false;
  void result.then(() => (isKnown = true));
  await until(async () => {
    await vi.advanceTimersByTimeAsync(1000);
    if (!isKnown) answer(...look);
    if (!isKnown) throw new Error('Not known yet');
  });
  return result;
}

/** Lets waiting promises run on, and parts that are being loaded arrive. */
export function settle(): Promise<void> {
  return vi.dynamicImportSettled();
}

/** Waits, on a slow machine too, until the check no longer throws, and gives its result. */
export function until<T>(check: () => T | Promise<T>): Promise<T> {
  return vi.waitFor(check, { timeout: 30_000, interval: 10 });
}
