import { provideTranslateService, TranslateDefaultParser } from '@ngx-translate/core';

/** The servers' texts name their values as in "%name%". One that isn't given stays as it stands. */
const parser = () => Object.assign(new TranslateDefaultParser(), { templateMatcher: /%(\w+)%/g });

export const provideTexts = () => provideTranslateService({ parser });
