import { createInstance, type TFunction } from 'i18next';
import { useSyncExternalStore } from 'react';
import { setDateLanguage } from '../helpers/dates';
import { loadCode } from '../platform/code';
import { FALLBACK_LANGUAGE, LANGUAGES, type Language } from './languages';
import type { Table } from './table';

export type TranslationArguments = Readonly<Record<string, unknown>>;

/** Finds the text of a key such as `actions/cancel` and fills its placeholders. An unknown key comes back unchanged. */
export type Translate = (path: string, args?: TranslationArguments) => string;

/** Each language comes in two parts: what can show before a salon is open, and everything else. */
type Part = 'start' | 'salon';

const tables: Readonly<Record<Language, Readonly<Record<Part, () => Promise<{ table: Table }>>>>> = {
  fr: { start: () => import('./fr.start'), salon: () => import('./fr.salon') },
  de: { start: () => import('./de.start'), salon: () => import('./de.salon') },
  nl: { start: () => import('./nl.start'), salon: () => import('./nl.salon') },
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
const loading = new Map<string, Promise<void>>();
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

const loaded = new Set<string>();

/** Fetches a part of a language, once; without a connection it waits for one. */
function loadPart(language: Language, part: Part): Promise<void> {
  const key = `${language}.${part}`;
  const started = loading.get(key);
  if (started) return started;
  const load = loadCode(tables[language][part]).then(
    ({ table }) => {
      i18n.addResourceBundle(language, NAMESPACE, table, true);
      loaded.add(key);
      renewTranslators(language);
    },
    (error: unknown) => {
      loading.delete(key);
      throw error;
    },
  );
  loading.set(key, load);
  return load;
}

/** Languages of which all texts are there. */
const complete = new Set<Language>();

/** Fetches all texts of a language. */
export async function loadLanguage(language: Language): Promise<void> {
  await loadPart(language, 'start');
  await loadPart(language, 'salon');
  if (complete.has(language)) return;
  complete.add(language);
  for (const listener of listeners) listener();
}

let wanted: Language = FALLBACK_LANGUAGE;
let needsSalonTexts = false;

const loadWanted = (): Promise<void> => (needsSalonTexts ? loadLanguage(wanted) : loadPart(wanted, 'start'));

/** Makes the interface speak a language, texts and dates alike. A later call overtakes one that still loads. */
export async function speak(language: Language): Promise<void> {
  wanted = language;
  await loadWanted();
  if (wanted !== language) return;
  await i18n.changeLanguage(language);
  setDateLanguage(language);
  renewTranslators(language);
}

/** Fetches the texts of an open salon in the language of the interface. From then on, each chosen one comes with them. */
export async function loadSalonTexts(): Promise<void> {
  needsSalonTexts = true;
  const language = wanted;
  await loadWanted();
  if (wanted !== language) await loadSalonTexts();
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

const isLoaded = (language: Language): boolean => loaded.has(`${language}.start`) && loaded.has(`${language}.salon`);

/**
 * The translator of the interface, or of the given language once its texts are there. The component is drawn again when
 * the texts change.
 */
export const useTranslate = (language?: Language): Translate =>
  useSyncExternalStore(subscribe, () => (language && isLoaded(language) ? translatorOf(language) : current));
