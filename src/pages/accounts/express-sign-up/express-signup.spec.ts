import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { LanguageService } from '@app/core/language/language.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { entryPointSession } from '@app/core/storage/entry-point-session';
import { CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
import { provideCalendarDates } from '@app/shared/dates/custom-date-adapter';
import { answer, provideCore, toaster, until } from '@app/testing/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ExpressSignupPage } from './express-signup.page';

const field = (idField: number, section: number, required = false) =>
  CustomField.of({ idField, section, required, type: CustomFieldType.TEXT, placeholder: `field ${idField}` });

describe('the page of a sign-up link', () => {
  let fixture: ComponentFixture<ExpressSignupPage>;
  const goToErrorView = vi.fn();

  const page = () => fixture.nativeElement as HTMLElement;
  const shownForm = () => page().querySelector<HTMLElement>('custom-form:not([hidden])')!;
  const tap = () => [...page().querySelectorAll<HTMLElement>('express-signup ion-button')].at(-1)!.click();
  const steps = () => page().querySelectorAll('li').length;

  async function type(text: string): Promise<void> {
    const [input] = shownForm().querySelectorAll<HTMLIonInputElement>('ion-input');
    input.value = text;
    input.dispatchEvent(new CustomEvent('ionInput', { bubbles: true, detail: { value: text } }));
    await fixture.whenStable();
  }

  function open(query: Record<string, string>, fields: CustomField[] = []): void {
    const snapshot = { paramMap: convertToParamMap({ idApplication: '7' }), queryParamMap: convertToParamMap(query) };
    TestBed.configureTestingModule({
      providers: provideCore({}, provideCalendarDates(), { provide: ActivatedRoute, useValue: { snapshot } }),
    });
    vi.spyOn(TestBed.inject(ApplicationService), 'getAppBasicData').mockReturnValue(of({ name: 'Talvo', modules: [] } as never));
    vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(true);
    vi.spyOn(TestBed.inject(RoutingService), 'goToErrorView').mockImplementation(goToErrorView);
    vi.spyOn(TestBed.inject(UsersService), 'getSignupFields').mockReturnValue(of(fields));
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', { 'error.10': 'Taken' });
    translateService.use('en');
    fixture = TestBed.createComponent(ExpressSignupPage);
  }

  beforeEach(() => {
    vi.clearAllMocks();
    // The tests' browser has neither.
    Element.prototype.animate = vi.fn();
    IonContent.prototype.scrollToTop = vi.fn(async () => undefined);
  });

  it.each<Record<string, string>>([{}, { signature: 'signed', vouchers: '[0]' }, { signature: 'signed', tags: 'seven' }])(
    'refuses half a link: %o',
    async (query) => {
      open(query);
      await fixture.whenStable();
      expect(goToErrorView).toHaveBeenCalledTimes(1);
    },
  );

  it.each([
    ['a centre that does not exist', undefined, 1],
    ['no answer', null, 0],
  ])('for %s', async (_, center, errors) => {
    open({ signature: 'signed' });
    vi.spyOn(TestBed.inject(ApplicationService), 'getAppBasicData').mockReturnValue(of(center));
    await until(() => expect(page().querySelector('.failure')).not.toBeNull());
    expect(goToErrorView).toHaveBeenCalledTimes(errors);
  });

  it('registers once, keeps all that was typed after a refusal, and knows the new member then', async () => {
    entryPointSession.start({ idUser: 1, idApplication: 7, idLanguage: 2, token: 'of somebody else' });
    const fields = [field(2, 1, true), field(UserFieldId.IBAN, 3, true), field(40, 5), field(UserFieldId.BIRTHDAY, 5)];
    open({ signature: 'signed+', memberships: '[4, 5]', tickets: '[]' }, fields);
    await until(() => expect(steps()).toBe(2));
    expect(entryPointSession.get()).toBeNull();
    tap();
    await until(() => expect(toaster.showErrorMessage).toHaveBeenCalledWith('error.13'));
    await type('Lucía');
    tap();
    await until(() => expect(shownForm().textContent).toContain('field 40'));
    await type('Hi');

    tap();
    tap();
    const sent = await until(() => answer('users/express', { status: 400, success: false, error: 10 }));
    expect(sent).toMatchObject({ signature: 'signed+', memberships: '[4,5]', 'fields[2]': 'Lucía', 'fields[40]': 'Hi' });
    expect(Object.keys(sent)).not.toEqual(expect.arrayContaining(['tickets']));
    const alert = () => page().querySelector('express-signup p[role=alert]')?.textContent;
    await until(() => expect(alert()).toBe('Taken'));

    for (const [reply, text] of [
      [null, 'sign_up_unanswered'],
      [{ status: 200, success: true, data: {} }, 'error.8'],
    ] as const) {
      tap();
      await until(() => answer('users/express', reply, reply ? 200 : 500));
      await until(() => expect(alert()).toBe(text));
    }
    expect(toaster.showErrorMessage.mock.calls).toEqual([['error.13']]);

    tap();
    const data = { id_user: 90, token: 'new' };
    expect((await until(() => answer('users/express', { status: 200, success: true, data })))['fields[2]']).toBe('Lucía');
    await until(() => expect(page().querySelector('express-signup-document')).not.toBeNull());
    expect(entryPointSession.get()).toMatchObject({ idUser: 90, idApplication: 7, token: 'new' });

    // A centre without documents asks for none; nothing is sold here either.
    await until(() => answer('application/7/termsAndConditions', null, 500));
    await until(() => expect(page().querySelector('.failure')).not.toBeNull());
    page().querySelector<HTMLElement>('.failure ion-button')!.click();
    await until(() => answer('application/7/termsAndConditions', { status: 200, data: { terms_and_conditions_documents: [] } }));
    await until(() => expect(page().querySelector('finish-signup, shop-express-signup')).not.toBeNull());
  });
});
