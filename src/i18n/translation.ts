import { createInstance, type TFunction } from 'i18next';
import { useSyncExternalStore } from 'react';
import { setDateLanguage } from '../helpers/dates';
import { loadCode } from '../platform/code';
import { FALLBACK_LANGUAGE, LANGUAGES, type Language } from './languages';
import type { Table } from './table';

export type TranslationArguments = Readonly<Record<string, unknown>>;

/** Finds the text of a key such as `actions/cancel` and fills its placeholders. An unknown key comes back unchanged. */
export type Translate = (path: string, args?: TranslationArguments) => string;

const tables: Readonly<Record<Language, () => Promise<{ table: Table }>>> = {
  fr: () => import('./fr'),
  de: () => import('./de'),
  nl: () => import('./nl'),
};

const NAMESPACE = 'translation';

const i18n = createInstance({
  lng: FALLBACK_LANGUAGE,
  fallbackLng: FALLBACK_LANGUAGE,
  supportedLngs: LANGUAGES,
  resources: {},
  initAsync: false,
  keySeparator: '/',
  nsSeparator: false,
  interpolation: { prefix: '${', suffix: '}', escapeValue: false },
  // A text that is no key, such as a formatted duration or a customer's name, is shown as it stands.
  parseMissingKeyHandler: (key) => key,
  returnedObjectHandler: (key) => key,
});
i18n.init();

const translator =
  (find: TFunction): Translate =>
  (path, args = {}) =>
    // Given as `replace`, no argument can be taken for an option of the library.
    find(path, { replace: args, count: typeof args['count'] === 'number' ? args['count'] : undefined, nest: false });

let current = translator(i18n.getFixedT(FALLBACK_LANGUAGE));
const fixed = new Map<Language, Translate>();
const loading = new Map<Language, Promise<void>>();
const listeners = new Set<() => void>();

/** Makes new functions for a language, so that what was drawn or remembered with the former ones is made again. */
const renewTranslators = (language: Language) => {
  if (language === i18n.language) current = translator(i18n.getFixedT(language));
  fixed.delete(language);
  for (const listener of listeners) listener();
};

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

/** Fetches the texts of a language, once; without a connection it waits for one. */
export function loadLanguage(language: Language): Promise<void> {
  const started = loading.get(language);
  if (started) return started;
  const load = loadCode(tables[language]).then(
    ({ table }) => {
      i18n.addResourceBundle(language, NAMESPACE, table);
      renewTranslators(language);
    },
    (error: unknown) => {
      loading.delete(language);
      throw error;
    },
  );
  loading.set(language, load);
  return load;
}

let wanted: Language = FALLBACK_LANGUAGE;

/** Makes the interface speak a language, texts and dates alike. A later call overtakes one that still loads. */
export async function speak(language: Language): Promise<void> {
  wanted = language;
  await loadLanguage(language);
  if (wanted !== language) return;
  await i18n.changeLanguage(language);
  setDateLanguage(language);
  renewTranslators(language);
}

/** True once the interface has texts to show. */
export const isInitialised = (): boolean => i18n.hasResourceBundle(i18n.language, NAMESPACE);

export const useIsInitialised = (): boolean => useSyncExternalStore(subscribe, isInitialised);

/** In the language of the interface, as it is at the moment of the call. */
export const translate: Translate = (path, args) => current(path, args);

/** Always in the given language: for receipts and other documents in the language of the salon. */
export function translatorOf(language: Language): Translate {
  const known = fixed.get(language);
  if (known) return known;
  const made = translator(i18n.getFixedT(language));
  fixed.set(language, made);
  return made;
}

/** The translator of the interface, or of the given language. The component is drawn again when its texts change. */
export const useTranslate = (language?: Language): Translate =>
  useSyncExternalStore(subscribe, () => (language ? translatorOf(language) : current));
