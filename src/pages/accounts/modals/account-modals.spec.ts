import type { Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { CustomField, UserFieldId } from '@app/models/forms/custom-field';
import { NodeService } from '@app/services/access-control/node.service';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { answer, provideCore, settle, until, signIn, toaster } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AddAccountModal } from './add-account.modal';
import { ChangePasswordModal } from './change-password.modal';
import { PendingInfoModal } from './pending-info.modal';
import { UserQrModal } from './user-qr.modal';
import { UsernameModal } from './username.modal';
import { VerifyEmailModal } from './verify-email.modal';

const dismiss = vi.fn(async () => true);
const dialog = { showErrorMessage: vi.fn() };
const bridge = { hasRefused: vi.fn(() => true), standardLogin: vi.fn() };
const loader = { incrementCounter: vi.fn(), decrementCounter: vi.fn() };

let fixture: ComponentFixture<unknown>;

async function open(modal: Type<unknown>, inputs: Record<string, unknown> = {}): Promise<void> {
  fixture = TestBed.createComponent(modal);
  Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
  await fixture.whenStable();
}

function find<T extends Element>(selector: string): T[] {
  return [...(fixture.nativeElement as HTMLElement).querySelectorAll<T>(selector)];
}

async function type(...texts: string[]): Promise<void> {
  const fields = find<HTMLIonInputElement>('ion-input');
  texts.forEach((value, index) => {
    fields[index].value = value;
    fields[index].dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
  });
  await fixture.whenStable();
}

async function submit(): Promise<void> {
  find('form')[0].dispatchEvent(new Event('submit'));
  await settle();
  await fixture.whenStable();
}

async function tap(text: string): Promise<void> {
  find<HTMLElement>('ion-button, button')
    .find((button) => button.textContent.includes(text))!
    .click();
  await settle();
  await fixture.whenStable();
}

const isDisabled = () => find<HTMLIonButtonElement>('ion-button')[0].disabled;

beforeEach(() => {
  vi.clearAllMocks();
  const doubles = [
    { provide: DialogService, useValue: dialog },
    { provide: IonModalToken, useValue: Object.assign(document.createElement('div'), { dismiss }) },
    { provide: LoaderService, useValue: loader },
    { provide: LoginAndLogoutBridgeService, useValue: bridge },
  ];
  TestBed.configureTestingModule({ providers: provideCore({}, ...doubles) });
});

describe('confirming the e-mail address', () => {
  const user = (hasConfirmedEmail: boolean) => ({
    status: 200,
    data: { user: { id_user: 3, id_application: 7, email: 'ana@home.es', has_confirmed_email: hasConfirmedEmail } },
  });

  async function comeBack(): Promise<void> {
    TestBed.inject(ScriptedDevice).resumed.next();
    await settle();
  }

  const title = () => find('modal-header h1')[0].textContent;

  it('asks for an address, sends the message there and waits for the member to return', async () => {
    signIn();
    await open(VerifyEmailModal);
    expect(title()).toBe('enter_your_email');
    await tap('enter_my_email');
    await submit();
    await type('ana');
    await submit();
    expect(toaster.showErrorMessage.mock.calls).toEqual([['error_codes.create_user.6'], ['error_codes.create_user.11']]);

    await type('ana@home.es ');
    await submit();
    expect(answer('users/editUser.php', { status: 400, data: { error: 2 } })[`fields[${UserFieldId.EMAIL}]`]).toBe('ana@home.es');
    await settle();
    await fixture.whenStable();
    expect(find<HTMLIonInputElement>('ion-input')[0].value).toBe('ana@home.es ');

    await submit();
    answer('users/editUser.php', { status: 200 });
    await settle();
    answer('users/sendEmailConfirmation.php', { status: 200, success: true });
    await settle();
    await fixture.whenStable();
    expect(find('h2')[0].textContent).toBe('ana@home.es');
    expect(title()).toBe('validate_your_email');

    await comeBack();
    answer('users/getUser.php', user(false));
    await settle();
    expect(dismiss).not.toHaveBeenCalled();
    await comeBack();
    answer('users/getUser.php', user(true));
    await settle();
    expect(dismiss.mock.calls).toEqual([[true]]);
  });

  it('sends the message to the known address, and shows why that failed', async () => {
    signIn({ email: 'marta@home.es' });
    await open(VerifyEmailModal);
    expect(find('h2')[0].textContent).toBe('marta@home.es');
    await comeBack();
    await tap('seems_correct');
    answer('users/sendEmailConfirmation.php', { status: 400, error: 11 });
    await settle();
    await fixture.whenStable();
    expect(toaster.showErrorMessage.mock.calls).toEqual([['error.8', false]]);
    expect(find('h2')[0].textContent).toBe('marta@home.es');
  });
});

describe('missing data', () => {
  const field = CustomField.of({ idField: 12, required: true, name: 'town', section: 1, placeholder: 'Town' });

  it('keeps the modal open until they are saved', async () => {
    signIn();
    await open(PendingInfoModal, { fields: [field] });
    await tap('continue');
    expect(toaster.showErrorMessage.mock.calls).toEqual([['error.13']]);

    await type('Soria');
    await tap('continue');
    const sent = await until(() => answer('users/editUser.php', { status: 400, data: { error: 3 } }));
    expect(sent['fields[12]']).toBe('Soria');
    await settle();
    expect(dismiss).not.toHaveBeenCalled();
    await until(() => expect((fixture.componentInstance as PendingInfoModal)['save'].isRunning()).toBe(false));
    fixture.detectChanges();
    expect(isDisabled()).toBe(false);
    await tap('continue');
    await until(() => answer('users/editUser.php', { status: 200 }));
    await until(() => expect(dismiss.mock.calls).toEqual([[true]]));
  });

  it('closes with false when the member logs out instead', async () => {
    signIn();
    await open(PendingInfoModal, { fields: [field] });
    await tap('logout');
    expect(dismiss.mock.calls).toEqual([[false]]);
  });
});

describe('adding an account', () => {
  const remembered = () =>
    TestBed.inject(AccountsService)
      .getStoredAccounts()
      .map(({ username }) => username);

  beforeEach(async () => {
    signIn();
    const accounts = ['marta', 'leo'].map((name) =>
      StoredAccount.of({ username: name, credentials: { usernameOrEmail: name, password: 'secret' }, idApplication: 7 }),
    );
    TestBed.inject(AccountsService).setStoredAccounts(accounts);
    await open(AddAccountModal);
  });

  it.each([
    ['a short name', 'an', 'secret', 'error.1'],
    ['a short password', 'ana', 'se', 'error.1'],
    ['a remembered account', ' Leo ', 'secret', 'error_account_aready_exist'],
  ])('refuses %s without asking the server', async (_, username, password, error) => {
    await type(username, password);
    await submit();
    expect(dialog.showErrorMessage.mock.calls).toEqual([[error]]);
    expect(bridge.standardLogin).not.toHaveBeenCalled();
    expect(remembered()).toEqual(['marta', 'leo']);
  });

  it('signs in once, keeps the fields after a refusal and closes after a success', async () => {
    expect(isDisabled()).toBe(true);
    await type(' an ', ' pass ');
    expect(isDisabled()).toBe(false);
    bridge.standardLogin.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    find('form')[0].dispatchEvent(new Event('submit'));
    await submit();
    expect(bridge.standardLogin.mock.calls).toEqual([[{ usernameOrEmail: 'an', password: ' pass ' }, true]]);
    expect(dismiss).not.toHaveBeenCalled();
    expect(find<HTMLIonInputElement>('ion-input')[1].errorText).toBe('error.1');
    await submit();
    expect(dismiss).toHaveBeenCalledTimes(1);
  });

  it('keeps a remembered account when another password is typed for it', async () => {
    bridge.standardLogin.mockResolvedValueOnce(false);
    await type('LEO', 'new one');
    await submit();
    expect(bridge.standardLogin).toHaveBeenCalledTimes(1);
    expect(remembered()).toEqual(['marta', 'leo']);
  });
});

it.each([
  ['marta', true],
  ['MARTA', true],
  [' ', true],
  ['ana', false],
])('disables the button for the user name "%s": %s', async (username, expected) => {
  signIn();
  await open(UsernameModal, { username });
  expect(isDisabled()).toBe(expected);
});

it('keeps what is wrong with a new password beside its field until something is typed', async () => {
  signIn();
  await open(ChangePasswordModal);
  const errors = () => find<HTMLIonInputElement>('ion-input').map(({ errorText }) => errorText);
  await type('secret', 'secret2', 'secret3');
  await submit();
  expect(toaster.showErrorMessage.mock.calls).toEqual([['error.signUp.8', false]]);
  expect(errors()).toEqual([undefined, undefined, 'error.signUp.8']);
  await type('secret', 'secret2', 'secret2');
  expect(errors()).toEqual([undefined, undefined, undefined]);
  await submit();
  answer('users/changePassword.php', { status: 400, error: 1 });
  await settle();
  await fixture.whenStable();
  expect(errors()).toEqual(['error.8', undefined, undefined]);
});

describe('the QR code', () => {
  it('is shown before the readers are connected, and closes a connection that comes too late', async () => {
    signIn();
    let connect!: (socket: never) => void;
    const connecting = new Promise<never>((resolve) => (connect = resolve));
    const nodeService = TestBed.inject(NodeService);
    vi.spyOn(nodeService, 'connectToSocketAndAddListeners').mockReturnValue(connecting);
    await open(UserQrModal);
    answer('accessControl/getVirtualCardUrl.php', { status: 200, data: { url: 'about:blank#card' } });
    await settle();
    await fixture.whenStable();
    expect(find<HTMLIFrameElement>('iframe')[0].src).toContain('about:blank#card');

    const socket = { connected: true, disconnect: vi.fn() };
    fixture.destroy();
    connect(socket as never);
    await settle();
    expect(socket.disconnect).toHaveBeenCalledTimes(1);
  });

  it('closes when its address cannot be loaded', async () => {
    signIn();
    vi.spyOn(TestBed.inject(NodeService), 'connectToSocketAndAddListeners').mockRejectedValue(new Error('offline'));
    await open(UserQrModal);
    answer('accessControl/getVirtualCardUrl.php', null, 500);
    await settle();
    expect(dismiss).toHaveBeenCalledTimes(1);
  });
});
