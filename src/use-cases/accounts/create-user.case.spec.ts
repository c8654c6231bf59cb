import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup } from '@angular/forms';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { customization } from '@app/customization';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { SignUpPseudoField } from '@app/models/forms/sign-up-pseudo-field';
import { answer, provideCore, signIn, until } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { CreateUserCase, type SignUpRequest } from './create-user.case';

const VALUES = {
  [SignUpPseudoField.USERNAME]: 'lucia.n ',
  [SignUpPseudoField.PASSWORD]: ' secret',
  [SignUpPseudoField.REPEAT_PASSWORD]: ' secret',
  [UserFieldId.FIRST_NAME]: 'Lucía',
  [UserFieldId.LAST_NAME]: 'Gil',
  [UserFieldId.BIRTHDAY]: new Date(1990, 2, 5),
  [UserFieldId.EMAIL]: 'lucia@home.es',
  [UserFieldId.ADDRESS]: 'Calle Mar 4, 2º',
  [UserFieldId.CODE]: '03001',
  50: 0,
};

describe('CreateUserCase', () => {
  const form = () => new FormGroup(Object.fromEntries(Object.entries(VALUES).map(([id, value]) => [id, new FormControl(value)])));

  function execute(isPersonalized: boolean, request: Partial<SignUpRequest> = {}) {
    vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(isPersonalized);
    const fields = Object.keys(VALUES).map((id) => {
      const type = Number(id) === UserFieldId.BIRTHDAY ? CustomFieldType.DATE : CustomFieldType.TEXT;
      return CustomField.of({ idField: Number(id), type });
    });
    return TestBed.inject(CreateUserCase).execute(form(), {
      isSportToSocialSignup: false,
      fields,
      addressValues: {},
      relatedCenter: null,
      canLoginWithIdCard: false,
      ...request,
    });
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', {
      'error.signUp.12': 'Known at %application_name%, says %application_name%',
      'error.signUp.1': 'Taken',
      'error.4': 'Gone',
      'error.5': 'Gone',
    });
    translateService.use('en');
  });

  it('asks the chosen centre, with what was typed before what the place says', async () => {
    const result = execute(true, {
      relatedCenter: { id: 9, name: 'Ribera', logo: '' },
      addressValues: { 'address[address]': 'Calle Mar', 'address[post_code]': 3001, 'address[lat]': 38.3 },
    });
    const sent = await until(() => answer('users/createUser.php', { status: 400, data: { error: 12 } }));
    expect(sent).toMatchObject({
      id_application: '9',
      username: 'lucia.n',
      password: ' secret',
      'fields[4]': '1990-03-05',
      'fields[-998]': ' secret',
      'address[address]': 'Calle Mar 4, 2º',
      'address[post_code]': '03001',
      'address[lat]': '38.3',
    });
    expect(sent).not.toHaveProperty('fields[50]');
    expect(await result).toMatchObject({
      success: ResponseStatus.API_ERROR,
      message: 'Known at Ribera, says Ribera',
      refusedField: UserFieldId.EMAIL,
    });
  });

  it('says what a general code means, and nothing without an answer', async () => {
    const refused = execute(true, { canLoginWithIdCard: true });
    expect((await until(() => answer('users/createUser.php', { status: 400, data: { error: 4 } })))['username']).toBe('');
    expect((await refused).message).toBe('Gone');
    const unanswered = execute(true);
    await until(() => answer('users/createUser.php', null, 500));
    expect(await unanswered).toEqual(NO_ANSWER);
  });

  it('binds a cross-centre account to the signed-in member, in any edition', async () => {
    signIn({ hasConfirmedEmail: false });
    const result = execute(true, { isSportToSocialSignup: true });
    expect(answer('users/3/social', { status: 200 })).toMatchObject({
      birth_date: '05/03/1990',
      'plain_password[second]': ' secret',
      email_confirmed: 'false',
      id_application: '7',
      token: 'token',
    });
    expect((await result).message).toBe('tesklink_account_created_with_pending_email');
  });

  it('after a try without an answer says that a taken name may be that of the own account', async () => {
    for (const [reply, message] of [
      [{ status: 400, error: 1 }, 'Taken'],
      [null, undefined],
      [{ status: 400, error: 1 }, 'sign_up_maybe_yours'],
      [{ status: 400, error: 5 }, 'Gone'],
    ] as const) {
      const result = execute(true);
      await until(() => answer('users/createUser.php', reply, reply ? 200 : 500));
      expect((await result).message).toBe(message);
    }
  });

  it('makes a free cross-centre account in a generic edition', async () => {
    const known = execute(false);
    const isAsked = ({ url }: { url: string }) => url.endsWith('user/createAccount');
    TestBed.inject(HttpTestingController).expectOne(isAsked).flush({ error: 12 });
    expect((await known).message).toBe(`Known at ${customization.appName}, says ${customization.appName}`);
    const result = execute(false);
    const request = TestBed.inject(HttpTestingController).expectOne(isAsked);
    expect(request.request.body).toMatchObject({
      username: 'lucia.n',
      birthDate: '05/03/1990',
      plainPassword: { first: ' secret' },
    });
    request.flush({});
    expect(await result).toEqual({ success: ResponseStatus.SUCCESS, message: 'success.signUpTesklink' });
  });
});
