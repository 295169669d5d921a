import { curesCredited, curesSold, curesTakenBack, curesUsed } from './cures';
import { customerChanged, loyaltyReturned } from './customer';
import { giftVouchersCredited, giftVouchersSold, giftVouchersTakenBack, giftVouchersUsed } from './giftVouchers';
import { instalmentsCancelled, instalmentsPlanned } from './instalments';
import { offeredLineNoted } from './journal';
import type { CancellationAtHand, Consequence, SaleAtHand } from './sale';
import { stockReturned, stockTaken } from './stock';
import { ticketRequested } from './ticket';
import { joinedValues, type Values } from './values';
import { visitCashed } from './visit';

/** What follows from a sale, one line each. All of it is written together with the receipt. */
const CONSEQUENCES: readonly ((sale: SaleAtHand) => Consequence)[] = [
  giftVouchersSold,
  curesSold,
  stockTaken,
  customerChanged,
  giftVouchersUsed,
  curesUsed,
  instalmentsPlanned,
  visitCashed,
  ticketRequested,
  offeredLineNoted,
];

/** What a cancellation undoes, one line each. All of it is written together with the mark on the cancelled sale. */
const UNDOINGS: readonly ((cancellation: CancellationAtHand) => Values)[] = [
  giftVouchersTakenBack,
  curesTakenBack,
  stockReturned,
  loyaltyReturned,
  giftVouchersCredited,
  curesCredited,
  instalmentsCancelled,
];

export const consequencesOf = (sale: SaleAtHand): Required<Consequence> =>
  CONSEQUENCES.reduce<Required<Consequence>>(
    (all, consequence) => {
      const { values, lines = all.lines, prompts = [] } = consequence({ ...sale, lines: all.lines });
      return { values: joinedValues([all.values, values]), lines, prompts: all.prompts.concat(prompts) };
    },
    { values: {}, lines: sale.lines, prompts: [] },
  );

export const undoingsOf = (cancellation: CancellationAtHand): Values =>
  joinedValues(UNDOINGS.map((undo) => undo(cancellation)));
