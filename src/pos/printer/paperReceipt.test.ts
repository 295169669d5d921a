import { Map } from 'immutable';
import { beforeAll, expect, it, test } from 'vitest';
import type { Language } from '../../i18n/languages';
import { loadLanguage, loadSalonTexts, translatorOf } from '../../i18n/translation';
import type { LoyaltyRules } from '../../vouchers/loyalty';
import { type PaperReceiptRequest, type PrintedReceipt, paperReceipt } from './paperReceipt';

beforeAll(async () => {
  await loadSalonTexts();
  await Promise.all([loadLanguage('fr'), loadLanguage('de'), loadLanguage('nl')]);
});

const business = {
  name: 'Maison Solvène',
  address: { street: '12 rue du Lac', postalCode: '69003', locality: 'Lyon' },
  phoneNumber: '+33478123456',
  siretNumber: '81234567800012',
  VATCode: 'FR32812345678',
  taxId: 'DE 123 456 789',
};

const sale: PrintedReceipt = {
  sequence: 1,
  number: 12,
  requestedAt: Date.parse('2026-03-15T13:30:00Z'),
  lines: [
    { title: 'Shampoing, coupe et brushing', price: 4387, priceBeforeDiscount: 5200, quantity: 1, vatRate: 0.2 },
    { title: 'Thé', price: 1013, priceBeforeDiscount: 1200, quantity: 2, vatRate: 0.055 },
  ],
  discounts: [{ type: 'amount', value: 1000 }],
  paymentMethods: [
    { method: 'cash', amount: 5000 },
    { method: 'house', amount: 600 },
  ],
  changeGiven: 100,
  tip: { amount: 200, paymentMethod: 'house' },
  customer: { loyalty: { card: { points: 12, amount: 500 }, gone: { points: 1 }, takenAway: { deletedAt: 5 } } },
  signature: 'abcdefghijklmnopqrstuvwxyz',
  appVersion: '1.2.0',
};

const printed = (
  receipt: Partial<PrintedReceipt>,
  options: Partial<PaperReceiptRequest> = {},
  language: Language = 'fr',
) => {
  const parts = paperReceipt({
    receipt: { ...sale, ...receipt },
    business,
    loyaltyPrograms: Map<string, LoyaltyRules>({
      card: { name: 'Carte de fidélité Solvène' },
      takenAway: { name: 'Abonnement', validity: { expires: true } },
    }),
    customPaymentMethods: Map({ house: { name: 'Chèque-vacances' } }),
    translate: translatorOf(language),
    ...options,
  });
  return [parts.name, parts.receipt, parts.total, parts.subtotal].join('\n').replaceAll('\u00a0', ' ').split('\n');
};

it('prints a sale', () => {
  expect(printed({ certificate: 'DEMO-0001' }).join('\n')).toMatchInlineSnapshot(`
    " 
    Maison Solvène
    12 rue du Lac
    69003 Lyon France
    04 78 12 34 56
     
    Date            2026-03-15 14:30
    Siret             81234567800012
    N° TVA             FR32812345678
    Ticket                      1-12
    VENTE                           
     
    Article     TVA Qté P.U.    Prix
    --------------------------------
    Shampoing, … 2 1 52,00 € 52,00 €
    Thé          1 2  6,00 € 12,00 €
    --------------------------------
    Sous-total               64,00 €
    Remise 10,00 €          -10,00 €
    --------------------------------
    TOTAL                    54,00 €

    Taux     HT      TVA    TTC     
    1 5,50%  9,60 €  0,53 € 10,13 € 
    2 20,00% 36,56 € 7,31 € 43,87 € 
    TOTAL    46,16 € 7,84 € 54,00 € 
     
    Espèces                  51,00 €
    Chèque-vacances           4,00 €
    Rendu                     1,00 €
    Pourboire                 2,00 €
     
    Carte de fidél… 12 pts et 5,00 €
     
    Type                       Vente
    Certificat   (NF525) B DEMO-0001
    Signature                   cgms
    Éditeur                  Brivane
    Version                    1.2.0
    Nombre de lignes               2

    Merci de votre visite !
    "
  `);
});

test.each<[Language, string]>([
  ['fr', 'FR'],
  ['nl', 'BE'],
  ['de', 'DE'],
])('every line of a ticket in %s has 32 characters at most', (language, countryCode) => {
  const de = { transactionId: 'T1', toDisplayOnReceipt: [{ Label: 'Signatur', Name: '1', Value: 'abc' }] };
  const lines = printed(
    { isDuplicate: true, duplicateNumber: 2, receiptAdditionnalData: { de, totalUnpaid: 5 } },
    { countryCode, isHidingReceiptDeletion: true },
    language,
  );
  expect(lines.filter((line) => line.length > 32 || line.includes('/'))).toEqual([]);
});

it('gives back what was taken off a line together with its price', () => {
  const discounts = [{ lines: { 0: { type: 'amount', value: 500 } } }] as const;
  const takenOff = (sign: number) => {
    const line = { title: 'Coupe', price: 4700 * sign, priceBeforeDiscount: 5200 * sign, vatRate: 0.2 };
    return printed({ lines: [line], discounts })
      .find((text) => text.startsWith('Remise'))
      ?.slice(-7);
  };
  expect([takenOff(1), takenOff(-1)]).toEqual(['-5,00 €', ' 5,00 €']);
});

it('keeps large amounts of VAT apart', () => {
  const lines = [
    { title: 'Mariage', price: 222_031, vatRate: 0.2 },
    { title: 'Thé', price: 12_600, vatRate: 0.055 },
  ];
  expect(printed({ lines, discounts: [] }).filter((line) => /^(2 20,00%|TOTAL .*,.*,)/.test(line))).toEqual([
    '2 20,00% 1850,26 370,05 2220,31 ',
    'TOTAL    1969,69 376,62 2346,31 ',
  ]);
});

it('prints what its country asks for', () => {
  const belgian = printed({}, { countryCode: 'BE' });
  expect(belgian.filter((line) => /^(Ticket|Signature)/.test(line))).toEqual([]);
  const german = printed(
    {},
    { countryCode: 'DE', business: { ...business, settings: { pos: { defaultVatRate: 0 } } } },
  );
  expect(german.some((line) => line.includes('DE123456789'))).toBe(false);
  expect(printed({}, { countryCode: 'DE' })).toContain('DE123456789');
  const quotation = printed({ isQuotation: true, paymentMethods: [] });
  expect(quotation[0]).toBe('DEVIS');
  expect(quotation.filter((line) => /^(Ticket|Signature|Rendu)/.test(line))).toEqual([]);
});

it('keeps the legal data of its time', () => {
  const former = { ...business, legalVersions: { 0: { name: 'Chez Solvène' }, 1: { name: 'Solvène et fils' } } };
  const nameOf = (legalVersion?: number) => printed({ legalVersion }, { business: former })[1];
  expect([undefined, 1, 2].map(nameOf)).toEqual(['Chez Solvène', 'Solvène et fils', 'Maison Solvène']);
});
