import { action } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import type { Language } from './languages';

type Locale = 'fr_FR' | 'de_DE' | 'nl_NL';

export const DEFAULT_LOCALE: Locale = 'fr_FR';

const LOCALES: Readonly<Record<Language, Locale>> = { fr: 'fr_FR', de: 'de_DE', nl: 'nl_NL' };

const ACCEPTED_FORMS: ReadonlyMap<string, Locale> = new Map([
  ...['fr', 'fr_fr', 'fr_ca'].map((form) => [form, LOCALES.fr] as const),
  ...['de', 'de_de'].map((form) => [form, LOCALES.de] as const),
  ...['nl', 'nl_nl', 'nl_be'].map((form) => [form, LOCALES.nl] as const),
]);

/** The locale that a text such as "nl-BE" stands for, or false when the application doesn't speak it. */
export function getValidLocale(text?: string | null): Locale | false {
  return ACCEPTED_FORMS.get(String(text).toLowerCase().replace('-', '_')) ?? false;
}

const LANGUAGE_OF: Readonly<Record<Locale, Language>> = { fr_FR: 'fr', de_DE: 'de', nl_NL: 'nl' };

/** Turns any language or locale into a language that the application speaks. */
export const supportedLanguage = (text?: string | null): Language =>
  LANGUAGE_OF[getValidLocale(text) || DEFAULT_LOCALE];

/** The part of the public web site that speaks a salon's language. */
export function getLocalizedBasePath({
  language,
  countryCode,
}: {
  language?: string | null;
  countryCode?: string | null;
}): 'fr-FR' | 'fr-BE' | 'de-DE' | 'nl-BE' {
  switch (language) {
    case 'fr':
      return countryCode === 'BE' ? 'fr-BE' : 'fr-FR';
    case 'de':
      return 'de-DE';
    case 'nl':
      return 'nl-BE';
    default:
      return 'fr-FR';
  }
}

export const userSelectedLanguage = action<{ language: Language }>('USER_SELECTED_LANGUAGE');
export const localeHasLoaded = action<{ language: Language }>('LOCALE_HAS_LOADED');

interface LocaleState {
  readonly language: Language | null;
  readonly locale: Locale | null;
}

const chosen = (_: LocaleState, { language }: { language: Language }): LocaleState => ({
  language,
  locale: LOCALES[language],
});

/** The language of the interface belongs to the device: it stays when the salon or the person changes. */
export const localeReducer = reducer<LocaleState>({ language: null, locale: null }, (slice) =>
  slice.on(userSelectedLanguage, chosen).on(localeHasLoaded, chosen),
);

export const getLanguage = (state: State): Language | null => state.localeReducer.language;
export const getLocale = (state: State): Locale | null => state.localeReducer.locale;
