import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { AppAccessStatus, AppAccessStatusStore } from '@app/core/session/app-access-status.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { ProductTourService } from '@app/core/updates/product-tour.service';
import { UpdateService } from '@app/core/updates/update.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { environment } from '@app/environments/environment';
import type { LoginAccount } from '@app/models/accounts/login-account';
import { LoginError } from '@app/models/accounts/login-error';
import { UserDetails } from '@app/models/accounts/user-details';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { answer, answerLooks, provideCore, signIn } from '@app/testing/core';
import { ModalController } from '@app/core/overlays/modal-controller';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { AppAccessModalsService } from './app-access-modals.service';
import { BiometricsService } from './biometrics.service';
import { LoginAndLogoutBridgeService } from './login-and-logout-bridge.service';
import { SignInModalsService } from './sign-in-modals.service';

const field = (idField: number, isCustomField = false) =>
  CustomField.of({
    idField,
    required: true,
    name: 'phone',
    type: CustomFieldType.SELECTOR,
    isCustomField,
    values: [{ idValue: 4, valueText: 'Four', placeholder: 'Four' }],
  });

/** With all modals that a centre can require. */
const DEMANDING: Partial<UserDetails> = {
  email: 'marta@correo.example',
  hasConfirmedEmail: false,
  hasPastPendingPayments: true,
  hasDefaultPassword: true,
  activePenalties: [{} as UserDetails['activePenalties'][number]],
  requiredFields: [field(UserFieldId.EMAIL), field(UserFieldId.MOBILE)],
  terms: { corvixTermsText: '<p>Terms</p>', requiresCorvix: true, centerIdDocuments: [8], requiresCenter: true },
};

const SINGLE_MODALS = {
  openProductTours: 'tours',
  openTermsAndConditionsModals: 'terms',
  openVerifyEmailModal: 'email',
  openPendingPaymentsModals: 'payments',
  openRenewMembershipModal: 'renewal',
  openPendingInfoModal: 'fields',
  openPenaltiesModal: 'penalties',
  openPasswordModal: 'password',
} as const;

describe('modals after a sign-in', () => {
  /** Signs in a member and records the opened modals. Those in `refused` return false. */
  function start(details: Partial<UserDetails>, refused: string[] = []) {
    TestBed.configureTestingModule({
      providers: provideCore({}, { provide: LoginAndLogoutBridgeService, useValue: { manageLoginError: vi.fn() } }),
    });
    const user = signIn(details);
    const shown: string[] = [];
    const modals = TestBed.inject(SignInModalsService);
    for (const [operation, name] of Object.entries(SINGLE_MODALS)) {
      vi.spyOn(modals, operation as 'openVerifyEmailModal').mockImplementation(async () => {
        shown.push(name);
        return !refused.includes(name);
      });
    }
    vi.spyOn(TestBed.inject(BiometricsService), 'openBiometricModal').mockImplementation(
      async () => void shown.push('biometrics'),
    );
    vi.spyOn(TestBed.inject(TesklinkService), 'canSignUpOnSocial').mockResolvedValue(false);
    return { user, shown, modals, manageLoginError: TestBed.inject(LoginAndLogoutBridgeService).manageLoginError };
  }

  afterEach(() => vi.restoreAllMocks());

  it.each<{ name: string; details: Partial<UserDetails>; refused?: string[]; shown: string; isTesklinkUser?: boolean }>([
    {
      name: 'a demanding centre',
      details: DEMANDING,
      shown: 'tours terms biometrics email payments renewal fields penalties password',
    },
    {
      name: 'a member with nothing open',
      details: { email: 'a@b.example', hasConfirmedEmail: true },
      shown: 'tours terms biometrics renewal fields',
    },
    {
      name: 'an empty address called confirmed',
      details: { hasConfirmedEmail: true },
      shown: 'tours terms biometrics email renewal fields',
    },
    {
      name: 'the demo user',
      details: { ...DEMANDING, username: 'demo' },
      shown: 'tours terms biometrics renewal penalties password',
    },
    {
      name: 'a cross-centre member',
      details: DEMANDING,
      isTesklinkUser: true,
      shown: 'tours terms biometrics email payments renewal fields penalties',
    },
    { name: 'refused terms', details: DEMANDING, refused: ['terms'], shown: 'tours terms' },
    { name: 'a refused address', details: DEMANDING, refused: ['email'], shown: 'tours terms biometrics email' },
    {
      name: 'refused fields',
      details: DEMANDING,
      refused: ['fields'],
      shown: 'tours terms biometrics email payments renewal fields',
    },
  ])('open in order after a login: $name', async ({ details, refused = [], shown: expected, isTesklinkUser = false }) => {
    const { user, shown, modals } = start(details, refused);
    const data = SignInModalsService.getModalsNeededData(user, { isTesklinkUser } as LoginAccount);
    expect(await modals.openModals(data)).toBe(!refused.length);
    expect(shown.join(' ')).toBe(expected);
    expect(TestBed.inject(UtilitiesService).getAppVersionFromCache()).toBe(environment.version);
  });

  it('do not ask again for an e-mail address that was just entered', async () => {
    const { user, modals } = start({ ...DEMANDING, email: '' });
    vi.mocked(modals.openVerifyEmailModal).mockImplementation(async () => {
      TestBed.inject(LoggedSessionService).setMyDetails(UserDetails.of({ ...user, email: 'new@correo.example' }));
      return true;
    });
    await modals.openModals(SignInModalsService.getModalsNeededData(user, { isTesklinkUser: false } as LoginAccount));
    expect(modals.openPendingInfoModal).toHaveBeenCalledExactlyOnceWith([
      expect.objectContaining({ idField: UserFieldId.MOBILE }),
    ]);
  });

  const confirmed = { ...DEMANDING, hasConfirmedEmail: true };
  const { FIRST, SECOND, SUBSEQUENT } = AppAccessStatus;

  it.each<{
    name: string;
    before: AppAccessStatus | null;
    details: Partial<UserDetails>;
    refused?: string[];
    shown: string;
    after: AppAccessStatus | null;
  }>([
    { name: 'the first', before: null, details: confirmed, shown: 'terms fields tours', after: FIRST },
    { name: 'the first with an open address', before: null, details: DEMANDING, shown: 'email', after: null },
    { name: 'the first with refused terms', before: null, details: confirmed, refused: ['terms'], shown: 'terms', after: FIRST },
    {
      name: 'the second',
      before: FIRST,
      details: confirmed,
      shown: 'payments penalties fields password biometrics',
      after: SECOND,
    },
    { name: 'the second with an open address', before: FIRST, details: DEMANDING, shown: 'email', after: FIRST },
    // Going on would ask for a member who has gone, and that wipes the remembered accounts.
    {
      name: 'the second with refused fields',
      before: FIRST,
      details: confirmed,
      refused: ['fields'],
      shown: 'payments penalties fields',
      after: SECOND,
    },
    { name: 'the third', before: SECOND, details: confirmed, shown: 'payments renewal penalties terms', after: SUBSEQUENT },
    {
      name: 'a later one',
      before: SUBSEQUENT,
      details: { email: 'a@b.example', hasConfirmedEmail: true },
      shown: 'renewal tours',
      after: SUBSEQUENT,
    },
    { name: 'a later one with an open address', before: SUBSEQUENT, details: DEMANDING, shown: 'email', after: SUBSEQUENT },
  ])('depend on the number of starts of the app: $name', async ({ before, details, refused = [], shown: expected, after }) => {
    const { shown, manageLoginError } = start(details, refused);
    const store = TestBed.inject(AppAccessStatusStore);
    store.setAppAccessStatus(before);
    await TestBed.inject(AppAccessModalsService).openModals();
    expect(shown.join(' ')).toBe(expected);
    expect(store.getAppAccessStatus()).toBe(after);
    expect(vi.mocked(manageLoginError).mock.calls).toEqual(refused.map(() => [LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT]));
  });
});

describe('a single modal', () => {
  function start(dismissal: unknown) {
    type Create = (options: { component: Type<unknown>; componentProps: Record<string, unknown> }) => Promise<unknown>;
    const create = vi.fn<Create>(async () => ({
      present: async () => undefined,
      onDidDismiss: async () => ({ data: dismissal }),
    }));
    TestBed.configureTestingModule({ providers: provideCore({}, { provide: ModalController, useValue: { create } }) });
    signIn();
    return { create, modals: TestBed.inject(SignInModalsService) };
  }

  it.each([
    { dismissal: 'accept', accepted: true },
    { dismissal: 'decline', accepted: false },
    { dismissal: undefined, accepted: false },
  ])('with the terms, closed with $dismissal, is accepted: $accepted', async ({ dismissal, accepted }) => {
    const { create, modals } = start(dismissal);
    expect(await modals.openCorvixTerms('<p>Terms</p>')).toBe(accepted);
    expect(create.mock.calls[0][0]).toMatchObject({ componentProps: { htmlTerms: '<p>Terms</p>' }, backdropDismiss: false });
  });

  it.each([
    { name: 'answered', result: { success: ResponseStatus.SUCCESS } },
    { name: 'carried out, but not answered', stillAsked: false, result: { success: ResponseStatus.SUCCESS } },
    { name: 'lost', stillAsked: true, result: { success: ResponseStatus.API_ERROR, canRetry: true } },
  ])('with the terms looks how they stand when their acceptance is $name', async ({ stillAsked, result }) => {
    const { create, modals } = start(undefined);
    await modals.openCorvixTerms('<p>Terms</p>');
    const send = create.mock.calls[0][0].componentProps['send'] as () => Promise<UseCaseResult>;
    const sent = send();
    const isLost = stillAsked !== undefined;
    const ids = { id_user: '3', id_application: '7', token: 'token' };
    expect(answer('users/acceptCorvixTerms.php', isLost ? null : { status: 200 }, isLost ? 500 : 200)).toMatchObject(ids);
    if (isLost) {
      const terms = { corvix: { request_corvix_terms_and_conditions: stillAsked } };
      const user = { id_user: 3, id_application: 7, username: 'marta', terms_and_conditions: terms };
      await answerLooks(sent, 'users/getUser.php', { status: 200, data: { user } });
    }
    expect(await sent).toEqual(result);
  });

  it('for missing fields sends the ids of choices and shows the names of the centre’s own fields', async () => {
    const { create, modals } = start(false);
    expect(await modals.openPendingInfoModal([])).toBe(true);
    expect(create).not.toHaveBeenCalled();
    expect(await modals.openPendingInfoModal([field(7, true)])).toBe(false);
    const [{ componentProps }] = create.mock.calls[0];
    expect(componentProps['fields']).toMatchObject([
      { idField: 7, placeholder: 'phone', values: [{ idValue: 4, valueText: '4' }] },
    ]);
  });

  it('for an update opens once per version', async () => {
    const { modals } = start(null);
    const onUpdate = vi.spyOn(TestBed.inject(UpdateService), 'showProductToursOnUpdate').mockResolvedValue();
    vi.spyOn(TestBed.inject(ProductTourService), 'showPendingProductTours').mockResolvedValue();
    await modals.openProductTours();
    TestBed.inject(UtilitiesService).setAppVersion();
    await modals.openProductTours();
    expect(onUpdate).toHaveBeenCalledOnce();
  });
});
