import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { LoaderService } from '@app/core/feedback/loader.service';
import { center } from '@app/core/session/center-record';
import { AppData } from '@app/models/center/app-data';
import { UserType } from '@app/models/users/user-type';
import { UserMembershipStatus } from '@app/models/memberships/user-membership';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { ModalController } from '@app/core/overlays/modal-controller';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { UsersService } from './users.service';

const own = { id_application: '7', id_user: '3', action_by: '3' };
const definitions = [
  { id_field: '9', required: true, text: 'card', field_type: '0', section: '1', values: [{ id_value: '2', value_text: 'x' }] },
  { id_field: '40', required: 0, text: 'size', field_type: '0', section: '1', values: [{ id_value: '2', value_text: 'M' }] },
];

describe('UsersService', () => {
  let users: UsersService;
  let overlays: number;

  beforeEach(() => {
    overlays = 0;
    const loader = { incrementCounter: () => overlays++, decrementCounter: () => overlays-- };
    TestBed.configureTestingModule({ providers: provideCore({}, { provide: LoaderService, useValue: loader }) });
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', {
      card: 'ID card',
      'aidCardType.2': 'Passport',
      'error.signUp.12': 'Known at %application_name%',
    });
    translateService.use('en');
    center.set(AppData.of({ name: 'Talvo' }));
    signIn();
    users = TestBed.inject(UsersService);
  });

  it('finds others, never the member', async () => {
    const found = firstValueFrom(users.findUsers('an'));
    const entry = {
      id_type_of_user: '4',
      username: 'ana',
      full_name: 'Ana',
      avatar: null,
      privacy_settings: { receive_messages: 1 },
    };
    const entries = [{ id_user: 9 }, { id_user: '3' }, { id_user: 4 }].map((ids) => ({ ...entry, ...ids }));
    expect(answer('users/findUsers.php', { status: 200, data: { users: entries } })).toMatchObject({
      id_application: '7',
      action_by: '3',
      filter_text: 'an',
    });
    const ana = { avatar: '', fullName: 'Ana', userType: UserType.MEMBER, username: 'ana', canBeAdded: true };
    expect(await found).toEqual([
      { idUser: 9, ...ana },
      { idUser: 4, ...ana },
    ]);
  });

  it('reads the fields of the member and their answers', async () => {
    const editable = firstValueFrom(users.getEditableFields());
    answer('users/getEditableFields.php', { status: 200, data: { fields: definitions } });
    const [card, size] = (await editable)!;
    expect(card).toMatchObject({
      idField: 9,
      required: true,
      placeholder: 'ID card',
      values: [{ idValue: 2, placeholder: 'Passport' }],
    });
    expect(size).toMatchObject({ idField: 40, required: false, placeholder: 'size', values: [{ idValue: 2, placeholder: 'M' }] });

    const values = firstValueFrom(users.getMyFieldValues([5, 40]));
    const fields = {
      2: [{ id_field: '13', field_type: 1, user_value: '28001' }],
      1: [
        { id_field: '5', field_type: 3, user_value: '' },
        { id_field: '40', field_type: 2, user_value: '12' },
      ],
      3: [{ id_field: '155', field_type: 1, user_value: 'bank' }],
    };
    const request = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('users/getUser.php'));
    expect(new URLSearchParams(request.request.body).getAll('fields[]')).toEqual(['5', '40']);
    request.flush({ status: 200, data: { user: { fields } } });
    expect(await values).toEqual([
      { idField: 40, value: 12 },
      { idField: 13, value: '28001' },
    ]);
  });

  it('sums up what the member holds', async () => {
    const items = firstValueFrom(users.getMyItemsInfo());
    const membership = { id_user_membership: '8', name: 'Full', status: '2' };
    const data = { user_memberships: [membership], credit: '12.5', total_vouchers_uses: 10, show_credit_section: '1' };
    expect(answer('users/getUserProfileItemsInfoForUser.php', { status: 200, data })).toMatchObject(own);
    expect(await items).toEqual({
      memberships: [{ idUserMembership: 8, name: 'Full', status: UserMembershipStatus.PAUSED }],
      credits: 12.5,
      totalActiveTickets: 0,
      totalActivePenalties: 0,
      vouchersTotalSlots: 10,
      vouchersAvailableSlots: 0,
      showVouchersSection: false,
      showTicketsSection: false,
      showCreditSection: true,
    });
  });

  it.each([
    ['a saved form', { status: 200, data: {} }, 'success.forms.userDataSaved'],
    ['a value that the server refuses', { status: 400, data: { error: 12 } }, 'Known at Talvo'],
    ['a refusal beside the data', { status: 400, error: 77 }, 'error.8'],
    ['a refusal without a code', { status: 400 }, 'error.8'],
  ])('has a text for %s', async (_, reply, message) => {
    const saved = users.editUser({ 'fields[5]': 'ana@home.es', platform: 9 });
    expect(overlays).toBe(1);
    const params = answer('users/editUser.php', reply);
    expect(params).toMatchObject({ id_user: '3', registration_type: '2', platform: '9', 'fields[5]': 'ana@home.es' });
    expect((await saved).message).toBe(message);
    expect(overlays).toBe(0);
  });

  it('takes a refusal for no answer, not for an empty one', async () => {
    const asked = Promise.all([
      firstValueFrom(users.getRequiredFields(7, 3)),
      firstValueFrom(users.getMyVirtualCard()),
      users.changeMyPicture('data:'),
    ]);
    answer('users/getEmptyRequiredFields.php', { status: 400, error: 5 });
    answer('accessControl/getVirtualCardUrl.php', { status: 400, error: 5 });
    answer('users/saveUserPicture.php', { error: 6014 }, 400);
    expect(await asked).toMatchObject([false, null, { code: 6014 }]);
  });
});

describe('the QR code', () => {
  it.each([
    ['web', {}],
    ['android', { brightness: { changeBrightness: true, currentBrightness: 0.3 } }],
  ] as const)('on %s', async (platform, componentProps) => {
    TestBed.configureTestingModule({ providers: provideCore({ platform }) });
    TestBed.inject(ScriptedDevice).brightness = 0.3;
    const modal = { present: vi.fn(async () => undefined), onDidDismiss: async () => ({}) } as unknown as HTMLIonModalElement;
    const create = vi.spyOn(TestBed.inject(ModalController), 'create').mockResolvedValue(modal);
    await TestBed.inject(UsersService).openUserQRModal();
    await settle();
    expect(create.mock.calls[0][0]).toMatchObject({ componentProps });
    expect(modal.present).toHaveBeenCalledTimes(1);
  });
});
