/*
 * Packs a salon's register into one zip file. A single pass over the periods writes receipts,
 * periods and duplicates line by line, gathers the rows of the two tables and looks for an example
 * of a signature. The journal is read before that, since the example needs the keys named in it.
 * Tables, keys, example and read-me follow once the three growing files have ended.
 */
import { createPublicKey } from 'node:crypto';
import type { Language } from '../../../src/i18n/languages';
import { ed25519 } from '../../../src/platform/ed25519';
import type { PosPeriod } from '../../../src/pos/periods/records';
import type { StoredReceipt } from '../../../src/pos/receipt';
import { previousSignatureOf, signatureAsBase64, signedText } from '../../../src/pos/signature';
import type { Database } from '../../database/database';
import { isRecord } from '../../http/exchange';
import type { Attachment } from '../../outbox';
import { periodSums, periodsOpened } from '../../pos/periods';
import { deferredPaymentsOf, withLists } from '../../pos/records';
import { type Salon, textIn } from '../../salons';
import { localDigits } from '../localTime';
import { periodColumns } from '../periodsTable';
import type { ExportRange } from '../ranges';
import { salesColumns } from '../salesTable';
import { type Cell, tableFile } from '../tableFile';
import { archiveNames, type Example, fileNames, readMe } from './texts';
import { newZip } from './zip';

/** So many receipts are written before others get a turn. */
const together = 50;

/**
 * The line break at the end lets pieces be joined or appended without a separator.
 */
const jsonLine = (record: unknown) => `${JSON.stringify(record)}\n`;

const entriesAt = (database: Database, salon: Salon, node: string) =>
  Object.entries(database.read(salon.database, `${node}/${salon.id}`) ?? {}).map(([id, record]): [string, unknown] => [
    id,
    withLists(record),
  ]);

/** The keys with which the salon's tablets have signed, as their journal names them. */
function publicKeysIn(journal: readonly (readonly [string, unknown])[]): string[] {
  const payloads = journal.map(([, event]) => (isRecord(event) ? event['payload'] : undefined));
  const keys = payloads.map((payload) => textIn(payload, 'publicKey'));
  // Each key is kept once. An Ed25519 public key has 32 bytes, so events without a key, or with
  // something else in that field, drop out.
  return [...new Set(keys)].filter((key) => Buffer.from(key, 'base64').length === 32);
}

function pemOf(publicKey: string): string {
  // A JWK takes its key in base64url, while the journal has plain base64. The export wraps the raw
  // bytes as PEM, which common tools can read.
  const x = Buffer.from(publicKey, 'base64').toString('base64url');
  const key = createPublicKey({ key: { kty: 'OKP', crv: 'Ed25519', x }, format: 'jwk' });
  return String(key.export({ type: 'spki', format: 'pem' }));
}

/** Short enough for a name, and the same in every archive. */
const pemName = (publicKey: string) => `${Buffer.from(publicKey, 'base64').toString('hex').slice(0, 16)}.pem`;

/**
 * By sequence, then by number within it; a period without receipts gives an empty list.
 */
const inOrder = ({ receipts }: PosPeriod): [string, StoredReceipt][] =>
  Object.entries(receipts ?? {}).sort(([, a], [, b]) => a.sequence - b.sequence || a.number - b.number);

/** The first receipt of a period whose signature one of the keys confirms. */
function exampleIn(period: PosPeriod, publicKeys: readonly string[], keys: string): Example | undefined {
  // Just the first receipt in order is tried. If it is absent, unsigned or confirmed by none of
  // the keys, the caller goes on to the next period.
  const [, receipt] = inOrder(period)[0] ?? [];
  if (!receipt?.signature) return undefined;
  const text = signedText(receipt, previousSignatureOf(receipt, undefined, period));
  const signature = signatureAsBase64(receipt.signature);
  const key = publicKeys.find((each) => ed25519.verify(text, signature, each));
  if (!key) return undefined;
  return { receipt: `${receipt.sequence}-${receipt.number}`, text, signature, keyFile: `${keys}/${pemName(key)}` };
}

/**
 * What a tax inspector gets: all records of the register as they are stored, the same as tables, and what it takes to
 * check the signatures without this program.
 */
export async function taxArchive(
  database: Database,
  salon: Salon,
  range: ExportRange,
  language: Language,
): Promise<Attachment> {
  const names = fileNames[language];
  const zip = newZip();
  const sales = await salesColumns(database, salon, language);
  const overview = periodColumns(language, salon.timeZone);
  const saleRows: Cell[][] = [];
  const periodRows: Cell[][] = [];
  // Loaded once, because the sums of each period need them.
  const plans = [...deferredPaymentsOf(database, salon).values()];

  const journal = entriesAt(database, salon, 'business_pos_technical_events');
  // Taken from the whole journal, not just the range: a key may have been noted long before the
  // receipts that it signed.
  const publicKeys = publicKeysIn(journal);
  let example: Example | undefined;

  const receiptsFile = zip.file(`${names.receipts}.jsonl`);
  const periodsFile = zip.file(`${names.periods}.jsonl`);
  const duplicatesFile = zip.file(`${names.duplicates}.jsonl`);
  for await (const [periodId, period, unreadable] of periodsOpened(database, salon, range)) {
    // The receipts have a file of their own, so they are left out of the period's line.
    const { receipts: _receipts, ...record } = period;
    const receipts = inOrder(period);
    // 120 receipts are written as 50, 50 and 20, with a wait after each part.
    for (let start = 0; start < receipts.length; start += together) {
      const some = receipts.slice(start, start + together);
      await receiptsFile.write(some.map(([id, receipt]) => jsonLine({ periodId, id, ...receipt })).join(''));
      for (const [, receipt] of some) saleRows.push(...sales.rowsOf(receipt));
    }
    // Receipts that could not be read still go into the archive as stored, but get no row in the
    // table. Object makes any value fit to be spread; null leaves just the two ids.
    for (const [id, receipt] of Object.entries(unreadable)) {
      await receiptsFile.write(jsonLine({ periodId, id, ...Object(receipt) }));
    }
    await periodsFile.write(jsonLine({ id: periodId, ...record }));
    periodRows.push(overview.rowOf(periodSums(period, plans)));
    // Once an example is found, no further signatures are checked.
    example ??= exampleIn(period, publicKeys, names.keys);
    const duplicates = database.read(salon.database, `business_receipt_duplicates/${salon.id}/${periodId}`) ?? {};
    for (const [id, duplicate] of Object.entries(duplicates)) {
      await duplicatesFile.write(jsonLine({ id, ...Object(withLists(duplicate)) }));
    }
  }
  for (const file of [receiptsFile, periodsFile, duplicatesFile]) file.end();

  const [from, to] = [localDigits(range.from, salon.timeZone), localDigits(range.to, salon.timeZone)];
  // Times are compared as text, which works because both sides are local digits in the same order.
  // Both ends of the range are included.
  const events = journal.filter(([, event]) => {
    const at = textIn(event, 'timestamp');
    return from <= at && at <= to;
  });
  await zip.add(`${names.journal}.jsonl`, events.map(([id, event]) => jsonLine({ id, ...Object(event) })).join(''));
  const tables = [
    { name: names.periods, columns: overview.columns, rows: periodRows },
    { name: names.receipts, columns: sales.columns, rows: saleRows },
  ];
  for (const table of tables) await zip.add(`${table.name}.csv`, tableFile(table, 'csv').content);
  // pemName also gives the file name that the example refers to, so the two have to stay the same.
  for (const key of publicKeys) await zip.add(`${names.keys}/${pemName(key)}`, pemOf(key));
  // Without an example both files are left out, and the read-me is told so by the undefined value.
  if (example) {
    await zip.add(`${names.example}/${names.text}`, example.text);
    // Stored as raw bytes, the form in which Ed25519 signatures are checked, and not as base64.
    await zip.add(`${names.example}/signature.bin`, Buffer.from(example.signature, 'base64'));
  }
  await zip.add(names.readMe, readMe(language, { salon: salon.name, period: range.name, names, example }));
  // Ending the zip yields its content, so this has to come after the last file is added.
  return {
    name: `${archiveNames[language]} ${range.name}.zip`,
    type: 'application/zip',
    content: await zip.end(),
  };
}
