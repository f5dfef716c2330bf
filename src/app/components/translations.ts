import { TranslateLoader, provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import en from '../../assets/i18n/en.json';
import zh from '../../assets/i18n/zh.json';
import { SETTINGS } from '../settings';

/** A further language has every label, too. */
const tables: Record<string, typeof zh> = { en, zh };

/** For the `providers` of the sign-in pages, which alone take their labels from the translation tables. */
export const TRANSLATIONS = provideTranslateService({
  lang: SETTINGS.language,
  loader: {
    provide: TranslateLoader,
    useValue: { getTranslation: (language: string) => of(tables[language]) },
  },
});
