/*
 * Checks the exports from end to end against a demo database on disk: the French archive, the
 * French sales table and the German DATEV table. `beforeAll` builds the database once and the
 * three tests share it, with the last one adding its own records under the German salon. `mailed`
 * sends a request through the real export code and reads the files back out of the mail written to
 * an outbox folder. The archive is then checked the way its reader would do it, with `sha256sum`
 * and `openssl`, so both commands must be installed.
 */
import { execFileSync } from 'node:child_process';
import { createPublicKey, verify } from 'node:crypto';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { unzipSync } from 'fflate';
import { DateTime } from 'luxon';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import type { PosPeriod } from '../../src/pos/periods/records';
import type { StoredReceipt } from '../../src/pos/receipt';
import { chainFaults } from '../../src/pos/signature';
import type { BackEnd } from '../backEnd';
import { openDatabase } from '../database/database';
import { defaultDatabase } from '../database/names';
import type { Tree } from '../database/tree';
import { buildDemoSalon } from '../demo';
import { writeDemo } from '../installation';
import { openOutbox } from '../outbox';
import { readSalon } from '../salons';
import { datevTable, matched } from './datev';
import { exportRange } from './ranges';
import { sendRequestedExport } from './requests';

/**
 * Fixed, so that the demo data covers March 2026, the month named in the requests below.
 */
const now = new Date('2026-03-24T10:00:00Z');

let folder: string;
let database: Tree;
let salons: Record<string, string>;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'brivane-exports-'));
  database = await openDatabase(join(folder, 'tree'));
  await writeDemo(database, buildDemoSalon({ size: 'normal', now }));
  const businesses = Object.entries(database.read(defaultDatabase, 'businesses') ?? {});
  salons = Object.fromEntries(businesses.map(([id, { countryCode }]) => [countryCode, id]));
  // A mark that came after its receipt was deleted.
  const periods = `pos_periods/${salons['FR']}`;
  // Compares the day in UTC, as `toISOString` gives it.
  const [periodId, period] = Object.entries(database.read(defaultDatabase, periods) ?? {}).find(([, { createdAt }]) =>
    new Date(createdAt).toISOString().startsWith('2026-03-21'),
  ) ?? ['', {}];
  // Paid one millisecond before closing, so that it still falls within the period. `finalAmount`
  // rises by the same 900 cents, since the amounts in periodes.csv are later expected to add up.
  const instalment = { amount: 900, paidAt: period.closedAt - 1, paymentMethods: [{ method: 'cash', amount: 900 }] };
  await database.update(defaultDatabase, '', {
    [`${periods}/${periodId}/receipts/lost/duplicateNumber`]: 1,
    // What the drawer held in the evening, with an instalment that was paid in cash.
    [`${periods}/${periodId}/finalAmount`]: period.finalAmount + 900,
    [`business_deferred_payments/${salons['FR']}/plan/payments/last`]: instalment,
  });
});
afterAll(async () => {
  await database.close();
  rmSync(folder, { recursive: true });
});

/** What is mailed for a request: the files by their names. */
async function mailed(request: Record<string, unknown>, country = 'FR'): Promise<Record<string, Buffer>> {
  // A new folder for each call, so that the first file found in it cannot be a mail from an
  // earlier request.
  const outbox = mkdtempSync(join(folder, 'outbox-'));
  // Only the database and the outbox are filled in. `Object.create(null)` is typed `any`, which
  // lets this partial object pass as a `BackEnd`; using another member would find undefined.
  const backEnd: BackEnd = Object.assign(Object.create(null), { database, outbox: openOutbox(outbox) });
  // The request is spread last and may replace the address or the language.
  const record = { emails: ['owner@salon.example'], localeLanguage: 'fr_FR', ...request };
  await sendRequestedExport({ businessId: salons[country] ?? '', requestId: 'r', record }, backEnd);
  const message = readFileSync(join(outbox, readdirSync(outbox)[0] ?? ''), 'utf8');
  expect(message).toContain('To: owner@salon.example');
  // Cuts the mail at its boundary lines and drops the headers before the first one.
  const parts = message.split(/\r\n--\w+\r\n/).slice(1);
  return Object.fromEntries(
    parts.flatMap((part): [string, Buffer][] => {
      // The name is percent-encoded after `utf-8''`. A part without one, such as the message text,
      // is left out.
      const name = /filename\*=utf-8''(\S+)/.exec(part)?.[1];
      return name ? [[decodeURIComponent(name), Buffer.from(part.split('\r\n\r\n')[1] ?? '', 'base64')]] : [];
    }),
  );
}

const verified = (text: string, signature: string, publicKey: string) => {
  // A JWK wants the 32 key bytes as base64url, while the callers pass plain base64.
  const x = Buffer.from(publicKey, 'base64').toString('base64url');
  const key = createPublicKey({ key: { kty: 'OKP', crv: 'Ed25519', x }, format: 'jwk' });
  // The algorithm is null because Ed25519 brings its own hashing.
  return verify(null, Buffer.from(text), key, Buffer.from(signature, 'base64'));
};

it('gives an inspector an archive that explains itself and shows every change', async () => {
  // The default pair keeps the types whole; if no file was mailed, the empty name fails the next
  // check.
  const [[name, zip] = ['', Buffer.alloc(0)]] = Object.entries(
    await mailed({ format: 'archive', periodId: '2026-03', periodType: 'byMonth' }),
  );
  expect(name).toBe('Archive fiscale 2026-03.zip');
  const place = mkdtempSync(join(folder, 'archive-'));
  for (const [file, content] of Object.entries(unzipSync(zip))) {
    mkdirSync(dirname(join(place, file)), { recursive: true });
    writeFileSync(join(place, file), content);
  }
  const text = (file: string) => readFileSync(join(place, file), 'utf8');
  const lines = (file: string) =>
    text(file)
      .split('\n')
      .filter(Boolean)
      .map((line) => JSON.parse(line));

  // `sha256sum -c` exits with an error when a sum differs, and `execFileSync` turns that into an
  // exception.
  expect(() => execFileSync('sha256sum', ['-c', 'SHA256SUMS'], { cwd: place })).not.toThrow();
  // Runs the very line a reader would copy, so wrong file names or options in the explanation fail
  // here.
  const command =
    text('LISEZ-MOI.txt')
      .split('\n')
      .find((line) => line.startsWith('openssl ')) ?? '';
  expect(execFileSync('sh', ['-c', command], { cwd: place, encoding: 'utf8' })).toContain(
    'Signature Verified Successfully',
  );

  // In DER form an Ed25519 public key ends with its 32 raw bytes. Encoded as base64 they have the
  // form that `verified` expects.
  const keys = readdirSync(join(place, 'cles')).map((file) =>
    createPublicKey(text(`cles/${file}`))
      .export({ type: 'spki', format: 'der' })
      .subarray(-32)
      .toString('base64'),
  );
  const stored: (StoredReceipt & { id: string; periodId: string })[] = lines('tickets.jsonl');
  // The record "lost" holds nothing but a duplicate number and cannot be checked as a receipt.
  // Exactly one such record must still be in the archive.
  const receipts = stored.filter(({ id }) => id !== 'lost');
  expect(stored.length - receipts.length).toBe(1);
  const periods: (PosPeriod & { id: string })[] = lines('periodes.jsonl');
  // Periods and receipts lie in separate files, so each period gets its receipts back by
  // `periodId` before the chain is checked.
  const faultsOf = (all: typeof receipts) =>
    periods.flatMap((period) => {
      const ofPeriod = all.filter(({ periodId }) => periodId === period.id).map((receipt) => [receipt.id, receipt]);
      return chainFaults({ ...period, receipts: Object.fromEntries(ofPeriod) }, keys, verified);
    });
  expect(receipts.length).toBeGreaterThan(300);
  expect(faultsOf(receipts)).toEqual([]);
  const victim = receipts.find(({ number }) => number === 5);
  // Only the prices change and the stored signature stays. The next receipt builds on that
  // signature, so exactly one fault is expected and not a run of them.
  const dearer = receipts.map((receipt) =>
    receipt === victim ? { ...receipt, lines: receipt.lines.map((line) => ({ ...line, price: 4000.5 })) } : receipt,
  );
  expect(faultsOf(dearer)).toEqual([{ sequence: 1, number: 5, receiptId: victim?.id, reason: 'changed' }]);
  // Takes the first fault alone, as the check does not care whether a removed receipt causes more.
  const [gap] = faultsOf(receipts.filter((receipt) => receipt !== victim));
  expect(gap).toMatchObject({ sequence: 1, number: 5, reason: 'missing' });
  // Drops the header and the empty piece after the last line break. A semicolon inside a cell
  // would shift the cells after it.
  const rowsOf = (file: string) =>
    text(file)
      .split('\r\n')
      .slice(1, -1)
      .map((row) => row.split(';'));
  // One row for each line of a receipt, so "lost", which has no lines, must not add a row.
  expect(rowsOf('tickets.csv').length).toBe(receipts.flatMap((receipt) => receipt.lines).length);
  const takenBack = rowsOf('tickets.csv').filter(([, , status]) => status === 'Annulation');
  expect(takenBack.length).toBeGreaterThan(0);
  expect(takenBack.every(([, , , , , , quantity]) => Number(quantity) < 0)).toBe(true);
  for (const row of rowsOf('periodes.csv').filter(([, closed]) => closed)) {
    // Rounding is needed because 100 * 19.99 gives 1998.9999999999998 in floating point. The last
    // column must equal the sum of the amounts before it.
    const amounts = row.slice(2).map((amount) => Math.round(100 * Number(amount.replace(',', '.'))));
    expect(amounts.slice(0, -1).reduce((sum, amount) => sum + amount)).toBe(amounts.at(-1));
  }
  expect(lines('journal.jsonl').every(({ timestamp }) => timestamp.startsWith('202603'))).toBe(true);
});

it('lists the sales of a day as a table', async () => {
  const [[name, file] = ['', '']] = Object.entries(
    await mailed({ format: 'csv', periodId: '2026-03-21', periodType: 'byDay' }),
  );
  expect(name).toBe('Ventes 2026-03-21.csv');
  const [head, first = ''] = String(file).split('\r\n');
  expect(head).toContain('Date;Ticket;Statut');
  expect(first).toMatch(/^2026-03-21 \d\d:\d\d;1-1;(Payé|Annulé);.*;20;\d+,\d\d;\d+,\d\d;\d+,\d\d;/);
  await expect(mailed({ format: 'archive', periodId: '2026-03', periodType: 'byMonth' }, 'BE')).rejects.toThrow(
    'holes',
  );
  await expect(mailed({ format: 'csv', periodId: '2026-99', periodType: 'byMonth' })).rejects.toThrow('no period');
});

it('books every sale of a German salon against what it was paid with', async () => {
  const salon = readSalon(database, salons['DE'] ?? '');
  const range = exportRange('2026-03', 'byMonth', salon.timeZone);
  const paidAt = Date.parse('2026-03-10T12:00:00Z');
  // Both instalments share these values, and only the one that gets `paidAt` counts as paid.
  const due = { amount: 3300, dueDate: paidAt, paymentMethods: [{ method: 'creditCard', amount: 3300 }] };
  await database.write(defaultDatabase, `business_deferred_payments/${salon.id}/plan`, {
    customer: { name: 'Anja Ahrens' },
    payments: { paid: { ...due, paidAt }, open: due },
  });
  // Replaces one account, so 8123 for services appears next to numbers from the usual chart, such
  // as 1361 and 1251.
  const { rows } = await datevTable(database, salon, range, {
    exportType: 'CUSTOM',
    customDatev: { konto: { service: '8123' } },
  });
  const services = rows.filter(([, , account]) => account === '8123');
  expect(rows).toContainEqual(['10.03.2026', '', '1361', '1251', 3300, 'H', null, 'Rate Anja Ahrens']);
  expect(services.length).toBeGreaterThan(50);
  expect(services.every(([, number]) => /^1-DEMO-\d+$/.test(String(number)))).toBe(true);
  // Only rows from receipts have a number; cash operations and instalments leave it empty. Adding
  // "H" and subtracting "S" gives back the signed sum, which must equal the payments stored with
  // the receipts.
  const paid = rows
    .filter(([, number]) => number)
    .reduce((sum, [, , , , amount, side]) => sum + Number(amount) * (side === 'H' ? 1 : -1), 0);
  const periods = Object.values(database.read(defaultDatabase, `pos_periods/${salon.id}`) ?? {});
  const from = DateTime.fromISO('2026-03-01', { zone: salon.timeZone }).toMillis();
  const taken = periods
    .filter(({ createdAt }) => createdAt >= from)
    .flatMap(({ receipts }) => Object.values(receipts))
    .flatMap((receipt) => Object.values(Object(receipt).paymentMethods))
    .reduce((sum: number, payment) => sum + Object(payment).amount, 0);
  expect(paid).toBe(taken);
  const corrected = rows.find(([, , account]) => account === '2309');
  // Missing cash is stored as a positive amount and booked negated, hence "S" on 2309 against the
  // cash account 1000.
  expect(corrected).toEqual([
    expect.stringMatching(/^\d\d\.03\.2026$/),
    ...['', '2309', '1000', expect.any(Number), 'S', null, 'Kassenfehlbetrag'],
  ]);
  await expect(datevTable(database, salon, range, { exportType: 'SKR4' })).rejects.toThrow('SKR 04');

  const periodId = Object.keys(Object(database.read(defaultDatabase, `pos_periods/${salon.id}`))).at(-1);
  const lines = [{ price: 5500, vatRate: 0.19, title: 'Schnitt' }];
  const byCard = (amount: number) => ({ method: 'creditCard', amount });
  const inCash = (amount: number) => ({ method: 'cash', amount });
  const bookingsOf = async (receipt: object) => {
    // Written to the same path each time, so a call replaces the receipt of the one before.
    // Sequence 9 is what singles it out in the table.
    await database.write(defaultDatabase, `pos_periods/${salon.id}/${periodId}/receipts/paid`, {
      ...{ sequence: 9, number: 1, createdAt: paidAt, lines },
      ...receipt,
    });
    // Empty settings select the usual chart, to which 8400, 1792, 1251 and 1000 below belong.
    const table = await datevTable(database, salon, range, {});
    const ofReceipt = table.rows.filter(([, number]) => `${number}`.startsWith('9-'));
    return ofReceipt.map(([, , account, contraAccount, amount, side]) => [account, contraAccount, amount, side]);
  };
  const tip = { amount: 500, paymentMethod: 'cash', calendars: { anneke: 500 } };
  // The cash payment moves to the front because it covers the tip, and pays it in full. The card,
  // now last, takes the 5500 of the sale. In the stored order the card would have paid the tip.
  expect(await bookingsOf({ paymentMethods: [byCard(5500), inCash(500)], tip })).toEqual([
    ['1792', '1000', 500, 'H'],
    ['8400', '1251', 5500, 'H'],
  ]);
  // 10 € in cash and 70 € by card, of which 25 € went back.
  expect(await bookingsOf({ paymentMethods: [inCash(-1500), byCard(7000)], changeGiven: 2500 })).toEqual([
    ['1000', '1251', 1500, 'H'],
    ['8400', '1251', 5500, 'H'],
  ]);

  const part = (amount: number) => ({ account: 'sold', amount, text: '' });
  const payments = [
    { account: 'card', amount: 3000 },
    { account: 'cash', amount: 2000 },
  ];
  // The -500 finds no payment of its sign and goes to cash, the last one, which then has 2500. The
  // 4000 takes 3000 from the card and 1000 from cash, and the remaining 1500 in cash covers the
  // final part.
  expect(
    matched([part(-500), part(4000), part(1500)], payments).map((each) => [each.contraAccount, each.amount]),
  ).toEqual([
    ['cash', -500],
    ['card', 3000],
    ['cash', 1000],
    ['cash', 1500],
  ]);
});
