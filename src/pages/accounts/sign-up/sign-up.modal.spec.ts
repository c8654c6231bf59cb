import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { LanguageService } from '@app/core/language/language.service';
import { ApplicationService } from '@app/core/session/application.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { environment } from '@app/environments/environment';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { CreateUserCase } from '@app/use-cases/accounts/create-user.case';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { completeAddress, type Place } from './complete-address';
import { SignUpModal } from './sign-up.modal';

const { SUCCESS, API_ERROR } = ResponseStatus;
const field = (idField: number, type: CustomFieldType, section = 1) =>
  CustomField.of({ idField, type, section, required: true, name: `field ${idField}` });

describe('SignUpModal', () => {
  const dismiss = vi.fn(async () => true);
  const dialog = { showMessage: vi.fn(async () => undefined), showErrorMessage: vi.fn(async () => undefined) };
  const execute = vi.fn();
  let fixture: ComponentFixture<SignUpModal>;

  const rows = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLIonInputElement>('ion-input, ion-textarea')];
  const button = () =>
    (fixture.nativeElement as HTMLElement).querySelector<HTMLIonButtonElement>('.floating-buttons ion-button')!;

  async function open(inputs: Record<string, unknown> = {}): Promise<void> {
    fixture = TestBed.createComponent(SignUpModal);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await until(() => expect(rows().length).toBeGreaterThan(0));
  }

  async function type(...texts: string[]): Promise<void> {
    texts.forEach((value, index) => {
      rows()[index].value = value;
      rows()[index].dispatchEvent(new CustomEvent('ionInput', { bubbles: true, detail: { value } }));
    });
    await fixture.whenStable();
  }

  function personalize(...fields: CustomField[]): void {
    vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(true);
    vi.spyOn(TestBed.inject(ApplicationService), 'getRelatedApplications').mockReturnValue(of([]));
    vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(true);
    vi.spyOn(TestBed.inject(UsersService), 'getSignupFields').mockReturnValue(of(fields));
  }

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: CreateUserCase, useValue: { execute } },
        { provide: DialogService, useValue: dialog },
        { provide: IonModalToken, useValue: Object.assign(document.createElement('div'), { dismiss }) },
      ),
    });
  });

  it('asks for what can be typed, compares the passwords, and sends once', async () => {
    personalize(
      field(UserFieldId.EMAIL, CustomFieldType.EMAIL),
      field(60, CustomFieldType.TEXTAREA),
      field(61, CustomFieldType.DOCUMENT),
      field(62, CustomFieldType.TEXT, 0),
    );
    await open();
    expect(rows()).toHaveLength(5);
    await type('lucia.n', 'secret', 'secrets', 'marta@home.es', 'Hi');
    expect(button().disabled).toBe(true);
    expect(rows().map(({ errorText }) => errorText)).toEqual([undefined, undefined, undefined, undefined, undefined]);
    await type('lucia.n', 'secrets');
    expect(button().disabled).toBe(false);

    execute.mockResolvedValueOnce({ success: API_ERROR, message: 'Taken at Box <Norte>', refusedField: UserFieldId.EMAIL });
    button().click();
    button().click();
    await until(() => expect(rows()[3].errorText).toBe('Taken at Box <Norte>'));
    expect(dialog.showErrorMessage).toHaveBeenCalledExactlyOnceWith('Taken at Box &lt;Norte&gt;');
    expect(execute).toHaveBeenCalledTimes(1);
    expect(button().disabled).toBe(true);

    await type('lucia.n', 'secrets', 'secrets', 'lucia@home.es');
    execute.mockResolvedValueOnce(NO_ANSWER);
    button().click();
    await until(() => expect(fixture.nativeElement.querySelector('[role=alert]')?.textContent).toBe('sign_up_unanswered'));
    expect(dismiss).not.toHaveBeenCalled();
    execute.mockResolvedValueOnce({ success: SUCCESS, message: 'Welcome' });
    button().click();
    await until(() => expect(dismiss).toHaveBeenCalledTimes(1));
    expect(dialog.showMessage).toHaveBeenCalledExactlyOnceWith('Welcome');
  });

  it('keeps what was typed when the same centre is chosen again, and nothing of it for another', async () => {
    personalize(field(UserFieldId.EMAIL, CustomFieldType.EMAIL));
    const centers = ['Norte', 'Sur'].map((name, index) => ({ id: index + 1, name, logo: '' }));
    vi.spyOn(TestBed.inject(ApplicationService), 'getRelatedApplications').mockReturnValue(of(centers));
    fixture = TestBed.createComponent(SignUpModal);
    const host: HTMLElement = fixture.nativeElement;
    const choose = async (name: string) => {
      await until(() =>
        [...host.querySelectorAll<HTMLElement>('.center:not(.chosen)')]
          .find(({ textContent }) => textContent.includes(name))!
          .click(),
      );
      await until(() => expect(host.querySelector('section ion-input')).not.toBeNull());
    };
    const chooseAgain = () => host.querySelector<HTMLElement>('.chosen')!.click();
    await choose('Norte');
    await type('lucia.n');
    chooseAgain();
    await choose('Norte');
    expect(rows()[0].value).toBe('lucia.n');
    chooseAgain();
    await choose('Sur');
    expect(rows()[0].value).toBe('');
  });

  it('knows the member who is offered a cross-centre account, but no birthday that nobody told', async () => {
    signIn({ username: 'marta', fullName: 'Marta Soler Vidal', email: 'marta@home.es', birthday: '0000-00-00' });
    await open({ isSportToSocialSignup: true });
    expect(rows().map(({ value }) => value)).toEqual(['marta', '', '', 'Marta', 'Soler Vidal', '', 'marta@home.es']);
    // What the app filled in itself is marked when it isn't accepted.
    expect(
      rows()
        .map(({ errorText }) => errorText)
        .filter(Boolean),
    ).toEqual(['error.signUp.5']);
    await type('marta', '', '', 'Li');
    rows()[3].dispatchEvent(new CustomEvent('ionFocus'));
    await until(() => expect(rows()[3].errorText).toBe('name_too_short'));
  });
});

describe('the completion of addresses', () => {
  it('attaches nothing without a key, and reads the place that was chosen', async () => {
    const input = document.createElement('input');
    const places: Place[] = [];
    await completeAddress(input, 'geocode', (place) => places.push(place));
    expect(document.querySelector('script')).toBeNull();

    environment.placesKey = 'a key';
    let choose!: () => void;
    const chosen = {
      place_id: 'p1',
      name: 'Calle Mar 4',
      address_components: [
        { long_name: '03001', types: ['postal_code'] },
        { long_name: 'Alicante', types: ['locality', 'political'] },
      ],
    };
    const Autocomplete = class {
      addListener = (_: string, listener: () => void) => (choose = listener);
      getPlace = () => chosen;
    };
    vi.stubGlobal('google', { maps: { places: { Autocomplete } } });
    const attached = completeAddress(input, 'geocode', (place) => places.push(place));
    document.querySelector('script')!.dispatchEvent(new Event('load'));
    await attached;
    choose();
    expect(places).toEqual([
      { id: 'p1', name: 'Calle Mar 4', town: 'Alicante', postalCode: '03001', country: '', latitude: null, longitude: null },
    ]);
    environment.placesKey = '';
    vi.unstubAllGlobals();
  });
});
