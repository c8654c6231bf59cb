import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Language } from '@app/models/center/language';
import { answer, provideCore, settle, toaster, until } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiService } from '../api/api.service';
import { LanguageService } from './language.service';

const LANGUAGES = [
  { id_language: '1', name_language: 'English', img_language: 'flags/uk.png', short: 'en' },
  { id_language: '2', name_language: 'Español', img_language: 'flags/es.png', short: 'es' },
  { id_language: '8', name_language: 'Português', img_language: 'flags/pt.png', short: 'pt' },
];

describe('LanguageService', () => {
  let service: LanguageService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    service = TestBed.inject(LanguageService);
  });

  it.each([
    ['pt-BR', '8'],
    ['de-DE', '2'],
  ])('uses the language of a device set to %s', async (tag, id) => {
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(tag);
    const loading = service.loadDeviceLanguage();
    answer('get/getLanguages.php', { status: 200, data: { languages: LANGUAGES } });
    await settle();
    expect(answer('get/getLanguage.php', { status: 200, data: { language: { 'mmobile.hello': 'Hi' } } })).toMatchObject({
      lang: id,
      id_profile: '1',
      platform: '1',
    });
    await loading;
    expect(TestBed.inject(TranslateService).instant('mmobile.hello')).toBe('Hi');
    expect(service.getLanguageFromCacheOrDefault().id).toBe(Number(id));

    // A sign-in clears the storage, but texts that were just loaded are not requested again.
    service.setTranslations({});
    await service.getLanguageDataForLogin(Number(id));
    TestBed.inject(HttpTestingController).expectNone(({ url }) => url.includes('getLanguage'));
    expect(service.getTranslationsFromCache()).toEqual({ 'mmobile.hello': 'Hi' });
  });

  it('uses the language that was requested last, in whatever order the replies arrive', async () => {
    service.setAvailableLanguages(
      LANGUAGES.map(({ id_language, short }) => Language.of({ id: Number(id_language), name: short, short })),
    );
    const loads = [service.loadDeviceLanguage(), service.getLanguageDataForLogin(8)];
    await settle();
    const requests = TestBed.inject(HttpTestingController).match(({ url }) => url.endsWith('getLanguage.php'));
    for (const request of requests.toReversed())
      request.flush({ status: 200, data: { language: { home: request.request.body } } });
    await Promise.all(loads);
    expect(service.getLanguageFromCacheOrDefault().short).toBe('pt');
    expect(TestBed.inject(TranslateService).instant('home')).toContain('lang=8');
  });

  it('asks for what a stranger sees once there are texts, and at once where some are stored', async () => {
    const ask = vi.fn(async () => 'page');
    vi.spyOn(TestBed.inject(ApiService), 'idle').mockResolvedValue();
    const fail = async (path: string) => {
      await until(() => answer(path, null, 500));
    };
    const first = service.withTexts(ask);
    await fail('get/getLanguages.php');
    await fail('get/getLanguage.php');
    expect(await first).toBeNull();
    expect(ask).not.toHaveBeenCalled();
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();

    const second = service.withTexts(ask);
    await fail('get/getLanguages.php');
    await until(() => answer('get/getLanguage.php', { status: 200, data: { language: { home: 'Home' } } }));
    expect(await second).toBe('page');

    void service.withTexts(ask);
    expect(ask).toHaveBeenCalledTimes(2);
  });

  it("keeps the member's language without the list of languages", async () => {
    service.setLanguage(Language.of({ id: 2, name: 'Español', short: 'es' }));
    const loading = service.getLanguageDataForLogin(2);
    answer('get/getLanguages.php', null, 500);
    await settle();
    expect(answer('get/getLanguage.php', { status: 200, data: { language: { home: 'Inicio' } } })).toMatchObject({ lang: '2' });
    await loading;
    expect(service.getLanguageFromCacheOrDefault().short).toBe('es');
  });

  it('speaks Spanish on a Spanish device without the list of languages', async () => {
    vi.spyOn(navigator, 'language', 'get').mockReturnValue('es-ES');
    const loading = service.loadDeviceLanguage();
    answer('get/getLanguages.php', null, 500);
    await settle();
    expect(answer('get/getLanguage.php', { status: 200, data: { language: { home: 'Inicio' } } })).toMatchObject({ lang: '2' });
    await loading;
  });

  it('keeps the stored texts when the requests fail', async () => {
    service.setTranslations({ home: 'Inicio' });
    const loading = service.getLanguageDataForLogin(3);
    answer('get/getLanguages.php', null, 500);
    await settle();
    answer('get/getLanguage.php', null, 500);
    await loading;
    expect(TestBed.inject(TranslateService).instant('home')).toBe('Inicio');
    expect(service.getLanguageFromCacheOrDefault().short).toBe('en');
  });
});
