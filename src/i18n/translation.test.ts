// @vitest-environment happy-dom
import { act, renderHook } from '@testing-library/react';
import { DateTime } from 'luxon';
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { formatDate } from '../helpers/dates';
import { tableFromFiles } from './table';
import { isInitialised, loadLanguage, speak, translate, translatorOf, useTranslate } from './translation';

vi.mock('./fr', () => ({
  table: tableFromFiles({
    './fr/actions.ts': { cancel: 'Annuler', onlyFrench: 'Français' },
    './fr/auth.ts': { error: { 'auth/wrong-password': 'Mot de passe invalide', WRONG: 'Non' } },
    './fr/pos.ts': { sale: { title: 'Vente' } },
    './fr/today.ts': "Aujourd'hui",
    './fr/tags.ts': { 'Mèches & Balayage': 'Mèches' },
    './fr/rest.ts': {
      chars_zero: 'Plein',
      chars_one: '1 caractère',
      chars_other: '${remaining} caractères',
      day_one: '${count} jour',
      day_other: '${count} jours',
    },
    './fr/price.ts': { from: 'de ', sentence: '${name} : ${price}' },
  }),
}));
vi.mock('./de', () => ({
  table: tableFromFiles({
    './de/actions.ts': { cancel: 'Abbrechen' },
    './de/rest.ts': { day_one: '${count} Tag', day_other: '${count} Tage' },
  }),
}));
vi.mock('./nl', () => ({ table: tableFromFiles({ './nl/actions.ts': { cancel: 'Annuleren' } }) }));

it('has no texts before the first language', async () => {
  expect(isInitialised()).toBe(false);
  expect(translate('actions/cancel')).toBe('actions/cancel');
  await speak('fr');
  expect(isInitialised()).toBe(true);
  expect(translate('actions/cancel')).toBe('Annuler');
});

describe('translate', () => {
  beforeAll(() => Promise.all([loadLanguage('fr'), loadLanguage('de'), loadLanguage('nl')]));
  beforeEach(() => speak('fr'));

  it.each([
    ['today', "Aujourd'hui"],
    ['pos/sale/title', 'Vente'],
    ['auth/error/auth/wrong-password', 'Mot de passe invalide'],
    ['tags/Mèches & Balayage', 'Mèches'],
    ['price/from', 'de '],
  ])('finds %s', (key, text) => {
    expect(translate(key)).toBe(text);
  });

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
    expect(translate(text, { x: 1 })).toBe(text);
  });

  it.each([
    ['fr', 'rest/chars', 0, 'Plein'],
    ['fr', 'rest/chars', 1, '1 caractère'],
    ['fr', 'rest/chars', 5, '5 caractères'],
    ['fr', 'rest/chars', 1_000_000, '1000000 caractères'],
    ['fr', 'rest/day', 0, '0 jour'],
    ['fr', 'rest/day', 1.5, '1.5 jour'],
    ['de', 'rest/day', 0, '0 Tage'],
    ['de', 'rest/day', 1, '1 Tag'],
    ['nl', 'rest/day', 1, '1 jour'],
  ] as const)('counts in %s: %s of %d', (language, key, count, text) => {
    expect(translatorOf(language)(key, { count, remaining: count })).toBe(text);
  });

  it('inserts values as they are', () => {
    expect(translate('price/sentence', { name: '<b>$& $t(today) ${price}</b>', price: '5 €' })).toBe(
      '<b>$& $t(today) ${price}</b> : 5 €',
    );
    expect(translate('price/sentence', { name: 'lng', price: 1, lng: 'de', context: 'x', defaultValue: 'y' })).toBe(
      'lng : 1',
    );
  });

  it('falls back to French, and keeps a translator to its language', async () => {
    await speak('de');
    expect(translate('actions/cancel')).toBe('Abbrechen');
    expect(translate('actions/onlyFrench')).toBe('Français');
    expect(translatorOf('nl')('actions/cancel')).toBe('Annuleren');
  });

  it('draws again when the language changes, dates included', async () => {
    const date = DateTime.local(2026, 8, 1);
    const { result } = renderHook(() => {
      const t = useTranslate();
      return [t('actions/cancel'), useTranslate('nl')('actions/cancel'), formatDate(date, 'weekday')];
    });
    expect(result.current).toEqual(['Annuler', 'Annuleren', 'samedi']);
    await act(() => speak('de'));
    expect(result.current).toEqual(['Abbrechen', 'Annuleren', 'Samstag']);
  });

  it('keeps the last of two choices, whichever loads first', async () => {
    await Promise.all([speak('de'), speak('nl')]);
    expect(translate('actions/cancel')).toBe('Annuleren');
  });
});
