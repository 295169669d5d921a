import { call, cancel, delay, fork, put, spawn, take } from 'typed-redux-saga';
import { waitEnvToBeDefined } from '../core/environment';
import { getLocalLanguage, setLocalLanguage } from '../core/localSettings';
import { FALLBACK_LANGUAGE, LANGUAGES, type Language } from './languages';
import { getValidLocale, localeHasLoaded, supportedLanguage, userSelectedLanguage } from './locale';
import { loadLanguage, speak } from './translation';

const deviceLocale = (): string | undefined => globalThis.navigator?.language;

/** The browser offers to translate a page that it takes for a foreign one. */
const tellBrowser = (language: Language): void => {
  document.documentElement.lang = language;
};

/** The language chosen on this device, else that of the device itself, else French. */
async function startLanguage(): Promise<Language> {
  const stored = await getLocalLanguage().catch((error: unknown) => {
    console.warn('The chosen language could not be read.', error);
    return null;
  });
  return supportedLanguage(getValidLocale(stored) || deviceLocale());
}

/** Which language was chosen is only known with the settings: where they can't be used, that of the device has to do. */
export const speakAsDevice = (): Promise<void> => speak(supportedLanguage(deviceLocale()));

/** Loads the texts of the first screen. Start-up goes on without them when that fails. */
export function* initI18n() {
  try {
    yield* call(waitEnvToBeDefined);
    yield* call(speak, yield* call(startLanguage));
    console.log('Translations loaded and configured 🔥 🎉 ');
  } catch (error) {
    console.error('The texts could not be loaded.', error);
    yield* spawn(loadLanguage, FALLBACK_LANGUAGE);
  }
}

function* applyLanguage(language: Language) {
  try {
    if (!getValidLocale(language)) return;
    yield* spawn(setLocalLanguage, language);
    yield* call(speak, language);
    yield* call(tellBrowser, language);
    yield* put(localeHasLoaded({ language }));
  } catch (error) {
    console.error(`The language ${language} could not be applied.`, error);
  }
}

const AFTER_THE_FIRST_SCREEN = 3000;

/** For documents in the language of the salon, and for changing the language without a network. */
function* loadOtherLanguages() {
  yield* delay(AFTER_THE_FIRST_SCREEN);
  for (const language of LANGUAGES) {
    try {
      yield* call(loadLanguage, language);
    } catch (error) {
      console.warn(`The texts of ${language} could not be loaded.`, error);
    }
  }
}

function* applyStartLanguage() {
  yield* call(applyLanguage, yield* call(startLanguage));
}

export function* localeSideEffects(): Generator {
  yield* spawn(loadOtherLanguages);
  let application = yield* fork(applyStartLanguage);
  while (true) {
    const { payload } = yield* take(userSelectedLanguage);
    yield* cancel(application);
    application = yield* fork(applyLanguage, payload.language);
  }
}
