/*
 * Checks how repetition rules are put into words, and how texts of online booking are recognized
 * and translated. Most cases use a fake translator that returns keys with their arguments, so they
 * test the build of a sentence and not its wording. The last test loads each real language,
 * because there the translated label itself has to be recognized.
 */
import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import { LANGUAGES } from '../i18n/languages';
import { loadLanguage, type TranslationArguments, translatorOf } from '../i18n/translation';
import { isFromCustomer, translateVeventComment, translateVeventTitle } from './onlineBookingTexts';
import { rruleSentence } from './rruleSentence';

/** The last word of the key, with what it is given. */
const translate = (key: string, args: TranslationArguments = {}) =>
  [key.replace(/^rruleForm\//, ''), ...Object.values(args).filter((value) => value !== undefined)].join(':');

// Each key in the result is followed by its arguments after colons; undefined ones leave no trace.
// Days of the month may be text or numbers, as '1' and 15 show.
it.each<[Parameters<typeof rruleSentence>[0], string]>([
  [{ freq: 'DAILY', interval: 1, count: 5 }, 'sentences/daily:1, 5 labels/untilAfterXOccurrencesUnit.'],
  [
    { freq: 'WEEKLY', interval: 2, byDay: ['MO', 'WE', 'FR'] },
    'sentences/weekly:2:2, byDay/MONDAY, byDay/WEDNESDAY misc/and byDay/FRIDAY.',
  ],
  [
    { freq: 'MONTHLY', bySetPos: '1', byDay: 'MO' },
    'sentences/monthly:1 untilDate bySetPos/FIRST byDay/MONDAY ofTheMonth.',
  ],
  [
    { freq: 'MONTHLY', byMonthDay: ['1', 15] },
    'sentences/monthly:1 untilDates cardinal/1:1 misc/and cardinal/other:15 byMonthDay.',
  ],
  [
    { freq: 'YEARLY', byMonth: ['1', '7'], until: DateTime.fromISO('2026-05-10') },
    'sentences/yearly:1, misc/in byMonth/jan misc/and byMonth/july until 10 mai 2026.',
  ],
])('the rule %j in words', (rule, sentence) => {
  expect(rruleSentence(rule, translate)).toBe(sentence);
});

it('texts of online booking speak the language of the interface', () => {
  // The stored French label gives way to the translated one. A comment without that label keeps
  // its text and gets the prefix of the third argument.
  const label = 'veventDetails/customer/comment';
  expect(translateVeventComment('Commentaire laissé par le client : Merci', translate)).toBe(`${label}Merci`);
  expect(translateVeventComment('Pressée', translate, '- ')).toBe('- Pressée');
  // The French addition is cut from the title for German, leaving the space before it, and stays
  // for French.
  expect(translateVeventTitle('Coupe choisi(e)', 'de')).toBe('Coupe ');
  expect(translateVeventTitle('Coupe choisi(e)', 'fr')).toBe('Coupe choisi(e)');
});

it.each(LANGUAGES)('a comment of a customer stays one when somebody adds to it in the form: %s', async (language) => {
  await loadLanguage(language);
  const inForm = translateVeventComment('Commentaire laissé par le client : Merci', translatorOf(language));
  // What is stored after an edit begins with the label in the user's language, so that label has
  // to be known as well as the French one.
  const stored = `${inForm}\nFrange`;
  expect(isFromCustomer(stored)).toBe(true);
  expect(translateVeventComment(stored, () => 'Client : ', 'Salon : ')).toBe('Client : Merci\nFrange');
  // The label can be deleted letter by letter.
  const shorter = inForm?.replace(/ Merci$/, '') ?? '';
  // With the text and the space before it gone, the label is no longer whole. It then counts as
  // ordinary text and must come back unchanged, or typing would bring back what was just deleted.
  expect(translateVeventComment(shorter, translatorOf(language))).toBe(shorter);
});
