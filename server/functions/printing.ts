/*
 * Sends a document, or the pulse that opens the cash drawer, to the one printer of the back end.
 * No salon is named in the request: an account needs access to at least one.
 */
import type { PrintedBlock } from '../../src/pos/printer/printedDocument';
import { businessesOf } from '../accounts/rights';
import { isBranch } from '../database/values';
import { Refusal } from '../http/exchange';
import { bytesOf, drawerPulse } from '../printing/bytes';
import { forAccounts } from './function';

const longestDocument = 100_000;

/**
 * A part without text refuses the whole document, while an unknown look is dropped and the text
 * printed plainly.
 */
function blockIn(block: unknown): PrintedBlock {
  const { text, look } = isBranch(block) ? block : {};
  if (typeof text !== 'string') throw new Refusal(400, 'A part of the document has no text.');
  return look === 'title' || look === 'strong' ? { text, look } : { text };
}

export const printingFunctions = {
  printDocument: forAccounts(async (request, { uid }, { database, printer }) => {
    if (businessesOf(database, uid).size === 0) throw new Refusal(403, 'This account has no salon.');
    if (!printer) throw new Refusal(503, 'No printer is set up.');
    // Returns before the document is looked at: a request that opens the drawer prints nothing.
    if (request['opensDrawer'] === true) {
      await printer.openDrawer(drawerPulse());
      return {};
    }
    const { document } = request;
    // Anything but an array becomes an empty list, which the check of the length refuses, as it
    // does blocks that hold nothing but empty texts.
    const blocks = Array.isArray(document) ? document.map(blockIn) : [];
    const length = blocks.reduce((sum, { text }) => sum + text.length, 0);
    if (length === 0 || length > longestDocument) throw new Refusal(400, 'The document is empty or too long.');
    await printer.send(bytesOf(blocks));
    return {};
  }),
};
