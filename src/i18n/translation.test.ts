// @vitest-environment happy-dom
import { act, renderHook } from '@testing-library/react';
import { DateTime } from 'luxon';
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { formatDate } from '../helpers/dates';
import { tableFromFiles } from './table';
import {
  isInitialised,
  loadLanguage,
  loadSalonTexts,
  speak,
  translate,
  translatorOf,
  useTranslate,
} from './translation';

// Small tables replace the real ones, but `tableFromFiles` builds them by the same rules. The name
// `auth/wrong-password` holds the key separator itself, so finding it takes more than splitting
// the key at each slash.
vi.mock('./fr.start', () => ({
  table: tableFromFiles({
    './actions.ts': { cancel: 'Annuler', onlyFrench: 'Français' },
    './auth.ts': { error: { 'auth/wrong-password': 'Mot de passe invalide', WRONG: 'Non' } },
    './today.ts': "Aujourd'hui",
  }),
}));
// No `_many` form is written here: `tableFromFiles` adds it as a copy of `_other`.
vi.mock('./fr.salon', () => ({
  table: tableFromFiles({
    './pos/sale.ts': { title: 'Vente' },
    './pos/min.ts': 'min',
    './tags.ts': { 'Mèches & Balayage': 'Mèches' },
    './rest.ts': {
      chars_zero: 'Plein',
      chars_one: '1 caractère',
      chars_other: '${remaining} caractères',
      day_one: '${count} jour',
      day_other: '${count} jours',
    },
    './price.ts': { from: 'de ', sentence: '${name} : ${price}' },
  }),
}));
vi.mock('./de.start', () => ({ table: tableFromFiles({ './actions.ts': { cancel: 'Abbrechen' } }) }));
vi.mock('./de.salon', () => ({
  table: tableFromFiles({ './rest.ts': { day_one: '${count} Tag', day_other: '${count} Tage' } }),
}));
vi.mock('./nl.start', () => ({ table: tableFromFiles({ './actions.ts': { cancel: 'Annuleren' } }) }));
// Without `day_other`, so that Dutch plurals have to come from French.
vi.mock('./nl.salon', () => ({ table: tableFromFiles({ './rest.ts': { day_one: '${count} dag' } }) }));

// Has to stay the first case: the translations live in the module and are shared by all cases, so
// only here is nothing loaded yet.
it('has no texts before the first language', async () => {
  expect(isInitialised()).toBe(false);
  expect(translate('actions/cancel')).toBe('actions/cancel');
  await speak('fr');
  expect(isInitialised()).toBe(true);
  expect(translate('actions/cancel')).toBe('Annuler');
  // Dutch is asked for before its texts are there, so the translator of the interface stands in
  // until both parts have arrived.
  const ofAnother = renderHook(() => useTranslate('nl')('actions/cancel'));
  expect(ofAnother.result.current).toBe('Annuler');
  await act(() => loadLanguage('nl'));
  expect(ofAnother.result.current).toBe('Annuleren');
});

it('speaks another language in a part of the screen only when its texts are there', async () => {
  const { result } = renderHook(() => useTranslate('de')('actions/cancel'));
  expect(result.current).toBe('Annuler');
  await act(() => loadLanguage('de'));
  expect(result.current).toBe('Abbrechen');
});

// Earlier cases fetched only the first part of French, so its salon texts are still unknown and
// the key comes back.
it('has the texts of an open salon once they are asked for, and then in each language that is chosen', async () => {
  expect(translate('pos/sale/title')).toBe('pos/sale/title');
  await loadSalonTexts();
  expect(translate('pos/sale/title')).toBe('Vente');
  expect(translate('actions/cancel')).toBe('Annuler');
  await speak('de');
  expect(translate('rest/day', { count: 1 })).toBe('1 Tag');
  const loaded = loadSalonTexts();
  // The language changes while `loadSalonTexts` still waits for German. It notices that afterwards
  // and calls itself again, so the Dutch texts are there as well.
  await Promise.all([speak('nl'), loaded]);
  expect(translate('rest/day', { count: 1 })).toBe('1 dag');
});

describe('translate', () => {
  beforeAll(() => Promise.all([loadLanguage('fr'), loadLanguage('de'), loadLanguage('nl')]));
  // Some cases below switch the language, which would otherwise carry over into the next one.
  beforeEach(() => speak('fr'));

  it.each([
    ['today', "Aujourd'hui"],
    ['pos/sale/title', 'Vente'],
    ['pos/min', 'min'],
    ['auth/error/auth/wrong-password', 'Mot de passe invalide'],
    ['tags/Mèches & Balayage', 'Mèches'],
    ['price/from', 'de '],
  ])('finds %s', (key, text) => {
    expect(translate(key)).toBe(text);
  });

  // Texts that are no key, among them a group without an entry, a name that every object inherits
  // and words in the library's own syntax.
  it.each([
    '10:30',
    '1h 30',
    '',
    'actions',
    'actions/',
    'actions/unknown',
    'constructor',
    'Dupont/Martin',
    'Prix : ${x} $t(today)',
    'Mme. Faure',
  ])('gives %j back unchanged', (text) => {
    // With `x` given, this also shows that placeholders in an unknown text stay unfilled.
    expect(translate(text, { x: 1 })).toBe(text);
  });

  // French counts 0 and 1.5 as singular, German counts 0 as plural. `chars_zero` goes before the
  // plural rule, while `day` has no such form and gives "0 jour". A million is "many" in French
  // and finds the copied form; 2 in Dutch finds no plural and takes the French one.
  it.each([
    ['fr', 'rest/chars', 0, 'Plein'],
    ['fr', 'rest/chars', 1, '1 caractère'],
    ['fr', 'rest/chars', 5, '5 caractères'],
    ['fr', 'rest/chars', 1_000_000, '1000000 caractères'],
    ['fr', 'rest/day', 0, '0 jour'],
    ['fr', 'rest/day', 1.5, '1.5 jour'],
    ['de', 'rest/day', 0, '0 Tage'],
    ['de', 'rest/day', 1, '1 Tag'],
    ['nl', 'rest/day', 2, '2 jours'],
    ['nl', 'rest/day', 1, '1 dag'],
  ] as const)('counts in %s: %s of %d', (language, key, count, text) => {
    // `count` chooses the form, while `remaining` only fills the placeholder of `chars`.
    expect(translatorOf(language)(key, { count, remaining: count })).toBe(text);
  });

  it('inserts values as they are', () => {
    // An inserted value is not searched again: `${price}` within the name stays, although a price
    // is given.
    expect(translate('price/sentence', { name: '<b>$& $t(today) ${price}</b>', price: '5 €' })).toBe(
      '<b>$& $t(today) ${price}</b> : 5 €',
    );
    // `lng`, `context` and `defaultValue` are options of i18next. Handed over within `replace`
    // they are mere values, so the sentence stays French.
    expect(translate('price/sentence', { name: 'lng', price: 1, lng: 'de', context: 'x', defaultValue: 'y' })).toBe(
      'lng : 1',
    );
  });

  it('falls back to French, and keeps a translator to its language', async () => {
    await speak('de');
    expect(translate('actions/cancel')).toBe('Abbrechen');
    expect(translate('actions/onlyFrench')).toBe('Français');
    // A translator made for Dutch does not follow the interface, which speaks German here.
    expect(translatorOf('nl')('actions/cancel')).toBe('Annuleren');
  });

  it('draws again when the language changes, dates included', async () => {
    const date = DateTime.local(2026, 8, 1);
    const { result } = renderHook(() => {
      const t = useTranslate();
      // `formatDate` subscribes to nothing. It is right after a change because `speak` sets the
      // language of the dates before it tells the listeners to draw again.
      return [t('actions/cancel'), useTranslate('nl')('actions/cancel'), formatDate(date, 'weekday')];
    });
    expect(result.current).toEqual(['Annuler', 'Annuleren', 'samedi']);
    await act(() => speak('de'));
    expect(result.current).toEqual(['Abbrechen', 'Annuleren', 'Samstag']);
  });

  it('keeps the last of two choices, whichever loads first', async () => {
    // Both calls note their language before anything loads. When German arrives, `speak` finds
    // that Dutch is wanted by now and returns without switching.
    await Promise.all([speak('de'), speak('nl')]);
    expect(translate('actions/cancel')).toBe('Annuleren');
  });
});
