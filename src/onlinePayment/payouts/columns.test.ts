import { expect, it } from 'vitest';
import type { BalanceTransaction, ChargeMetadata } from '../../data/paymentPlatform';
import { hasTransfersListOnlyTPEPayments, textOf, totalsOf, transactionColumns, transactionsOfTab } from './columns';
import { GLOBAL_TAB, ONLINE_TAB, TPE_STRIPE_TAB } from './tabs';

const texts: Readonly<Record<string, string>> = {
  'onlinePayment/total': 'Total',
  'paiement/status/charge': 'Payé',
  'paiement/onlineMethod': 'En ligne',
  'paiement/alterationType/empreinteNoshowFromPro': 'Pas venu',
  'payment/transactionType/onlineShop': 'Boutique en ligne',
};
const writing = {
  zone: 'Europe/Paris',
  translate: (key: string, args = {}) => texts[key] ?? (key === 'paiement/date' ? Object.values(args).join(' ') : key),
};

const row = (metadata: ChargeMetadata | undefined, fields: Partial<BalanceTransaction> = {}): BalanceTransaction => ({
  ...{ id: 't', created: Date.parse('2026-03-29T08:05:00Z') / 1000, type: 'charge', amount: 5200, net: 5100, fee: 100 },
  ...(metadata && { source: { id: 'ch', metadata } }),
  ...fields,
});

const atReader = row({ paymentType: 'stripeTPE', transactionType: 'TPEStripeMethod', customerName: 'Léa' });
const order = row({ paymentType: 'onlinePayment', transactionType: 'onlineShop' });
const unknown = row(undefined, { amount: -5200, net: -5200, fee: 0 });

it('writes a transaction in the time of the salon, with what the platform calls it where that is new', () => {
  const columns = transactionColumns({ withMethod: true, withDetails: true });
  const written = (transaction: BalanceTransaction) => columns.map((column) => textOf(column, transaction, writing));
  expect(written(order).slice(0, 3)).toEqual(['29/03 10:05', 'En ligne', 'Payé']);
  expect(written(order).at(-2)).toBe('Boutique en ligne');
  expect(written(atReader).slice(-2)).toEqual(['', 'Léa']);
  const late = row({ transactionType: 'noShow', alterationType: 'empreinteNoshowFromPro' });
  expect(written(late).at(-2)).toBe('Pas venu');
  expect(written(row({ transactionType: 'loan' })).at(-2)).toBe('loan');
  expect(totalsOf(columns, [order, unknown], writing)).toEqual([
    'Total',
    '',
    '',
    '0,00\u00a0€',
    '-1,00\u00a0€',
    '1,00\u00a0€',
    '',
    '',
  ]);
});

it('sorts payments into tabs: one whose source is not known was made online', () => {
  const all = [atReader, order, unknown];
  expect([GLOBAL_TAB, ONLINE_TAB, TPE_STRIPE_TAB].map((tab) => transactionsOfTab(tab, all))).toEqual([
    all,
    [order, unknown],
    [atReader],
  ]);
  expect([all, [atReader], []].map(hasTransfersListOnlyTPEPayments)).toEqual([false, true, true]);
});
