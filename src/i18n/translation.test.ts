import { beforeAll, describe, expect, it } from 'vitest';
import { loadLanguage, speak, translate, translatorOf } from './translation';

beforeAll(async () => {
  await Promise.all([loadLanguage('fr'), loadLanguage('de'), loadLanguage('nl')]);
});

describe('translate', () => {
  it('speaks the chosen language and returns what is no key unchanged', async () => {
    await speak('de');
    expect(translate('actions/cancel')).toBe('Abbrechen');
    expect(translate('countries/BE/name')).toBe('Belgien');
    expect(translatorOf('nl')('actions/cancel')).toBe('Annuleren');
    for (const text of [
      '10:30',
      '1h 30',
      'a/b',
      '',
      'actions',
      'actions/',
      'constructor',
      'Prix : ${x} $t(today)',
      'Mme. Faure',
    ]) {
      expect(translate(text)).toBe(text);
    }
  });
});
