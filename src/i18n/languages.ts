export const LANGUAGES = ['fr', 'de', 'nl'] as const;

/** A language that the interface speaks. */
export type Language = (typeof LANGUAGES)[number];

export const FALLBACK_LANGUAGE: Language = 'fr';

export const isLanguage = (text: unknown): text is Language => LANGUAGES.some((language) => language === text);
