import { DateTime } from 'luxon';
import { beforeAll, expect, test } from 'vitest';
import { loadLanguage, loadSalonTexts, translatorOf } from '../../i18n/translation';
import { curePrompt, giftVoucherPrompt, giftVoucherTicket } from './itemPrompts';

beforeAll(async () => {
  await loadSalonTexts();
  await Promise.all([loadLanguage('fr'), loadLanguage('de')]);
});

test('a voucher or a package that is used up only says so', () => {
  expect(giftVoucherPrompt({ id: 12345678, amount: 0 })).toEqual({
    localizedText: 'pos/giftVoucher/voucherNullAmount',
    localizedArgs: { id: '12 34 56 78' },
  });
  expect(curePrompt({ name: 'Cinq brushings', quantity: 0 }).details).toBeUndefined();
  expect(curePrompt({ name: 'Cinq brushings', quantity: 4, expires: 1 }).details).toHaveLength(2);
});

test('a voucher on paper speaks the language of the salon', () => {
  const voucher = {
    id: 12345678,
    amount: 5050,
    expires: DateTime.local(2027, 3, 1).toMillis(),
    restrict: 'services',
  } as const;
  const textIn = (language: 'fr' | 'de') =>
    giftVoucherTicket(voucher, { language }, translatorOf(language)).giftVoucherStr.split('\n');
  expect(textIn('fr')).toEqual([
    '',
    'N° 12 34 56 78',
    'Valeur\u00a0: 50,50 €',
    "Valable jusqu'au 01 mars 2027",
    '',
    'Valable sur les prestations',
  ]);
  expect(giftVoucherTicket({ ...voucher, amount: -1600 }, {}, translatorOf('fr')).giftVoucherStr).toContain(': 0 €');
  expect(textIn('de')[3]).toBe('Gültig bis 01. 03 2027');
});
