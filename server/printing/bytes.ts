import ReceiptPrinterEncoder from '@point-of-sale/receipt-printer-encoder';
import { laidOut, type PrintedDocument } from '../../src/pos/printer/printedDocument';
import { RECEIPT_LINE_LENGTH } from '../../src/pos/ticketLines';

const newEncoder = () =>
  new ReceiptPrinterEncoder({
    language: 'star-prnt',
    columns: RECEIPT_LINE_LENGTH,
    // The knife sits behind the last lines.
    feedBeforeCut: 4,
    // The first holds all that French, German and Dutch need; the others are for names.
    codepageCandidates: ['windows1252', 'windows1250', 'cp857'],
  }).initialize();

/**
 * Printers know no blanks that keep words together, and print a question mark for them. What is below a blank is an order
 * to them: none may come from a text.
 */
const plain = (text: string) =>
  text.replace(/[\u00a0\u2007\u202f]/g, ' ').replace(/\p{Cc}/gu, (sign) => (sign === '\n' ? sign : ''));

/** What the printer is sent for a document: its lines as they stand, then a cut behind the last one. */
export function bytesOf(document: PrintedDocument): Uint8Array {
  const encoder = newEncoder().codepage('auto');
  for (const { text, look } of laidOut(document)) {
    encoder.bold(look !== undefined);
    for (const line of plain(text).split('\n')) encoder.line(line);
  }
  return encoder.bold(false).cut().encode();
}

/** The pulse by which the drawer at the printer opens. */
export const drawerPulse = (): Uint8Array => newEncoder().pulse().encode();
