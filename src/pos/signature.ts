import { DateTime } from 'luxon';
import { CANCELLATION_RECEIPT_STATUS } from '../core/vocabulary';
import { formatDate } from '../helpers/dates';
import { compareTexts } from '../helpers/ordering';
import { ed25519 } from '../platform/ed25519';
import { receiptTaxes, type StoredReceipt } from './receipt';

type Field = string | number | DateTime | null | undefined;

/** Gives the signature of a text in base64. */
export type Signer = (text: string) => Promise<string> | string;

const written = (field: Field): string => {
  if (DateTime.isDateTime(field)) return formatDate(field, 'digitsSecond');
  return String(field ?? '').replaceAll(',', '');
};

/** The text that is signed: the fields, and the signature of the record before it. */
export const chainedText = (fields: readonly Field[], previousSignature?: string | null): string =>
  [...fields, previousSignature ? 'O' : 'N', previousSignature].map(written).join(',');

const STORED = { '+': '-', '/': '_', '=': '.' } as const;

/** Signatures are stored in letters that may stand in a path. */
export const storedForm = (base64: string): string =>
  Object.entries(STORED).reduce((text, [plain, stored]) => text.replaceAll(plain, stored), base64.replace(/\s/g, ''));

/** The signature in base64 again, as every other program reads it. */
export const signatureAsBase64 = (signature: string): string =>
  Object.entries(STORED).reduce((text, [plain, stored]) => text.replaceAll(stored, plain), signature);

/** The signature of a record that follows another one, or null when the device can't sign. */
export async function signData(
  fields: readonly Field[],
  previousSignature: string | null | undefined,
  sign: Signer,
): Promise<string | null> {
  try {
    return storedForm(await sign(chainedText(fields, previousSignature)));
  } catch (error) {
    console.warn('The record could not be signed.', error);
    return null;
  }
}

export type SignedReceipt = Pick<StoredReceipt, 'lines' | 'gdhTimestamp' | 'sequence' | 'number' | 'status'>;

/** The code is not rounded: 7 % is 700.0000000000001, and stands so in every signature. */
const rateCode = (rate: number): string => String(10_000 * rate).padStart(4, '0');

function signedFields(receipt: SignedReceipt): Field[] {
  const taxes = receiptTaxes(receipt).map(({ rate, vatTotal, vatExcluded }) => ({
    rate,
    total: vatTotal + vatExcluded,
  }));
  return [
    taxes.map(({ rate, total }) => `${total}:${rateCode(rate)}`).join('|'),
    taxes.reduce((sum, { total }) => sum + total, 0),
    receipt.gdhTimestamp,
    `${receipt.sequence}-${receipt.number}`,
    receipt.status === CANCELLATION_RECEIPT_STATUS ? 'ANNULATION' : 'VENTE',
  ];
}

/** The text that the signature of a receipt stands for. It is made from stored fields only, so it can be made again. */
export const signedText = (receipt: SignedReceipt, previousSignature?: string | null): string =>
  chainedText(signedFields(receipt), previousSignature);

export const receiptSignature = (
  receipt: SignedReceipt,
  previousSignature: string | null | undefined,
  sign: Signer,
): Promise<string | null> => signData(signedFields(receipt), previousSignature, sign);

interface SignedPeriod {
  /** The signature with which the period before ended. */
  readonly lastReceiptLastPeriodSignature?: string | null;
  readonly receipts?: Readonly<Record<string, SignedReceipt & Pick<StoredReceipt, 'signature'>>> | null;
}

/**
 * The signature on which a receipt is chained: that of the receipt before it in its sequence. A sale without one follows
 * the period before, a cancellation follows nothing.
 */
export const previousSignatureOf = (
  { status }: Pick<StoredReceipt, 'status'>,
  receiptBefore: Pick<StoredReceipt, 'signature'> | undefined,
  { lastReceiptLastPeriodSignature }: SignedPeriod,
): string | null =>
  receiptBefore?.signature ||
  (status === CANCELLATION_RECEIPT_STATUS ? null : (lastReceiptLastPeriodSignature ?? null));

interface ChainFault {
  readonly sequence: number;
  readonly number: number;
  /** There is none when the receipt is missing. */
  readonly receiptId?: string;
  readonly reason: 'changed' | 'missing' | 'unsigned' | 'unknownKey';
}

type ChainLink = SignedReceipt & Pick<StoredReceipt, 'signature'> & { readonly receiptId: string };

function faultsOfSequence(
  chain: readonly ChainLink[],
  period: SignedPeriod,
  publicKeys: readonly string[],
  verify: typeof ed25519.verify,
): ChainFault[] {
  let signingKey: string | undefined;
  const faults = chain.flatMap((receipt, index): ChainFault[] => {
    const { sequence, number, receiptId, signature } = receipt;
    const before = chain[index - 1];
    const expected = (before?.number ?? 0) + 1;
    // Nothing tells on which signature the receipt after a gap was chained.
    if (number !== expected) return [{ sequence, number: expected, reason: 'missing' }];
    if (!signature) return [{ sequence, number, receiptId, reason: 'unsigned' }];
    const text = signedText(receipt, previousSignatureOf(receipt, before, period));
    const confirms = (key: string) => verify(text, signatureAsBase64(signature), key);
    const key = signingKey && confirms(signingKey) ? signingKey : publicKeys.find(confirms);
    signingKey = key ?? signingKey;
    return key ? [] : [{ sequence, number, receiptId, reason: 'changed' }];
  });
  // One window signs a whole sequence: where no key fits any of several receipts, it is the key that is missing.
  return signingKey || (publicKeys.length > 0 && chain.length === 1)
    ? faults
    : faults.map((fault) => (fault.reason === 'changed' ? { ...fault, reason: 'unknownKey' } : fault));
}

/**
 * Checks every receipt of a period against its signature, and names those that were changed, are missing, were never
 * signed or have no known key, in the order of their sequences and numbers.
 */
export function chainFaults(
  period: SignedPeriod,
  publicKeys: readonly string[],
  verify: typeof ed25519.verify = ed25519.verify,
): ChainFault[] {
  const receipts = Object.entries(period.receipts ?? {})
    .map(([receiptId, receipt]) => ({ ...receipt, receiptId }))
    .sort((a, b) => a.sequence - b.sequence || a.number - b.number || compareTexts(a.receiptId, b.receiptId));
  return [...new Set(receipts.map(({ sequence }) => sequence))].flatMap((sequence) =>
    faultsOfSequence(
      receipts.filter((receipt) => receipt.sequence === sequence),
      period,
      publicKeys,
      verify,
    ),
  );
}
