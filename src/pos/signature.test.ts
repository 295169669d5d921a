import { expect, test, vi } from 'vitest';
import { ed25519 } from '../platform/ed25519';
import type { StoredReceipt } from './receipt';
import { chainFaults, previousSignatureOf, receiptSignature, signData, signedText } from './signature';

const LAST_PERIOD = 'lastPeriod';
const secretKey = ed25519.newKey();
const publicKey = ed25519.publicKey(secretKey);
const sign = (text: string) => ed25519.sign(text, secretKey);

type Draft = Pick<StoredReceipt, 'lines' | 'gdhTimestamp' | 'sequence' | 'number' | 'status' | 'signature'>;

const receipt = (number: number, price: number, changes: Partial<Draft> = {}): Draft => ({
  sequence: 1,
  number,
  gdhTimestamp: `2024031514300${number}`,
  lines: [{ title: 'Coupe', price, vatRate: 0.2 }],
  ...changes,
});

async function signedPeriod(drafts: readonly Draft[]) {
  const period = { lastReceiptLastPeriodSignature: LAST_PERIOD, receipts: {} as Record<string, Draft> };
  let before: Draft | undefined;
  for (const draft of drafts) {
    const previous = previousSignatureOf(draft, before, period);
    before = 'signature' in draft ? draft : { ...draft, signature: await receiptSignature(draft, previous, sign) };
    period.receipts[`r${draft.number}`] = before;
  }
  return period;
}

test('the signed text holds VAT groups, total, date, number, operation and the chain', () => {
  const lines = [
    { title: 'Coupe', price: 5000, vatRate: 0.2 },
    { title: 'Thé', price: 1000, vatRate: 0.055 },
  ];
  const sale = { lines, gdhTimestamp: '20240315143000', sequence: 1, number: 12 };
  expect(signedText(sale)).toBe('1000:0550|5000:2000,6000,20240315143000,1-12,VENTE,N,');
  const cancellation = {
    ...sale,
    status: 'cancellation',
    lines: [{ title: '', price: -700, vatRate: 0.07 }],
  } as const;
  expect(signedText(cancellation, 'ab-_.')).toBe('-700:700.0000000000001,-700,20240315143000,1-12,ANNULATION,O,ab-_.');
});

test('a signature is stored without line breaks and without + / =, and a device that cannot sign gives none', async () => {
  const texts: string[] = [];
  const broken = (text: string) => {
    texts.push(text);
    return 'ab+/\ncd==';
  };
  expect(await signData(['Doe, Jane', 0, null], '', broken)).toBe('ab-_cd..');
  expect(texts).toEqual(['Doe Jane,0,,N,']);
  const warning = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  expect(await signData(['A1'], 'S', () => Promise.reject(new Error('no key')))).toBeNull();
  warning.mockRestore();
});

test('a whole chain is confirmed, and whatever was done to it is named', async () => {
  const drafts = [
    receipt(1, 4500),
    receipt(2, 3000),
    receipt(3, -4500, { status: 'cancellation' }),
    receipt(4, 100, { signature: null }),
    receipt(5, 200),
    receipt(6, 300),
  ];
  const period = await signedPeriod(drafts);
  const unsigned = { sequence: 1, number: 4, receiptId: 'r4', reason: 'unsigned' };
  expect(chainFaults(period, ['AAAA', publicKey])).toEqual([unsigned]);

  const { r1, r2, ...others } = period.receipts;
  const cheaper = { ...r1, ...receipt(1, 4000), signature: r1?.signature };
  expect(chainFaults({ ...period, receipts: { ...period.receipts, r1: cheaper } }, [publicKey])[0]).toEqual({
    sequence: 1,
    number: 1,
    receiptId: 'r1',
    reason: 'changed',
  });
  expect(chainFaults({ ...period, receipts: { ...others, ...(r1 && { r1 }) } }, [publicKey])).toEqual([
    { sequence: 1, number: 2, reason: 'missing' },
    unsigned,
  ]);
  expect(r2).toBeDefined();
  const stranger = ed25519.publicKey(ed25519.newKey());
  expect(chainFaults(period, [stranger])[0]?.reason).toBe('unknownKey');
});
