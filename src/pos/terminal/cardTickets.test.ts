import { expect, test } from 'vitest';
import type { Charge } from '../../data/paymentPlatform';
import { loadLanguage, translatorOf } from '../../i18n/translation';
import { cardCharges, formatChargeToReceipt, getReceipt } from './cardTickets';

const charge: Charge = {
  ...{ id: 'ch', status: 'succeeded', amount: 7390, amount_captured: 7390, amount_received: 7390, amount_refunded: 0 },
  created: Date.parse('2025-03-03T14:04:05Z') / 1000,
  payment_intent: 'pi_1',
  payment_method_details: {
    type: 'card_present',
    card_present: {
      ...{ brand: 'visa', last4: '4242', exp_month: 2, exp_year: 2024, read_method: 'contactless_emv' },
      receipt: {
        ...{ dedicated_file_name: 'A0000000031010', application_cryptogram: 'F00D' },
        ...{ authorization_response_code: '00', account_type: 'credit' },
      },
    },
  },
  metadata: {},
};
const business = { name: 'Salon', address: { postalCode: '69001', locality: 'Lyon' } };

test('both copies of a card’s ticket say what the card has told', async () => {
  await loadLanguage('fr');
  const lines = (isClient: boolean) =>
    getReceipt({ charge, business, isClient, translate: translatorOf('fr') }).split('\n');
  const client = lines(true);
  expect(client.slice(0, 13)).toEqual([
    ...['', '', 'VISA', 'SANS CONTACT', 'A0000000031010', '03/03/2025 15:04:05', 'Salon', '69001 Lyon', '****4242'],
    ...['F00D', 'pi_1', expect.stringMatching(/^NO AUTO\s: 00$/)],
    expect.stringMatching(/^MONTANT\s: 73,90/),
  ]);
  expect(client.slice(13)).toEqual(['', '', 'CREDIT', 'TICKET CLIENT', 'À CONSERVER']);
  expect(lines(false)).toContain('fin 29/02/2024');
  expect(lines(false)).toContain('TICKET COMMERÇANT');
});

test('what a charge doesn’t tell is left out', () => {
  const bare: Charge = { ...charge, amount_captured: 0, payment_method_details: { type: 'card_present' } };
  expect(formatChargeToReceipt(bare, { name: 'Salon', address: { postalCode: '69001' } })).toMatchObject({
    ...{ brand: '', last4: '', amount: '', business_address: '', payment_intent_id: 'pi_1' },
  });
});

test('charges come in the order of the rows that they pay', () => {
  const intent = (id: string) => ({
    id,
    status: 'succeeded' as const,
    amount: 1,
    charges: { data: [{ ...charge, id }] },
  });
  const row = (paymentIntentId: string) => ({ method: 'stripeTPECreditCard', amount: 1, paymentIntentId });
  const found = cardCharges([row('b'), { method: 'cash', amount: 1 }, row('a')], [intent('a'), intent('b')]);
  expect(found.map(({ id }) => id)).toEqual(['b', 'a']);
});
