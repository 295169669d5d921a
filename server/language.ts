import { FALLBACK_LANGUAGE, LANGUAGES, type Language } from '../src/i18n/languages';

/** The language that a browser or the application asks for; French when it is none of ours. */
export function languageOf(accepted: string): Language {
  const wanted = accepted
    .toLowerCase()
    .split(',')
    .map((each) => each.trim().slice(0, 2));
  return wanted.flatMap((each) => LANGUAGES.filter((language) => language === each))[0] ?? FALLBACK_LANGUAGE;
}
