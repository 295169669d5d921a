/*
 * Works out what a sale or a cancellation changes in the gift vouchers of the salon, as values
 * keyed by database path. A voucher has two identifiers: the key under which it is stored, which
 * lines and payments carry, and the eight-digit code in its id field. A sale creates vouchers and
 * hands back its lines with their keys, then lowers those that paid. A cancellation empties the
 * vouchers sold and raises those that had paid.
 */
import { DateTime } from 'luxon';
import { increment } from '../../../data/values';
import { below } from '../../../helpers/records';
import {
  businessAllGiftVouchers,
  type EmittedGiftVoucher,
  emittedGiftVouchersSelector,
} from '../../../vouchers/giftVouchers';
import { expiryOf, isPast } from '../../../vouchers/validity';
import { equalAmounts, type ReceiptPayment } from '../../receipt';
import { giftVoucherPrompt } from '../../sale/itemPrompts';
import { type CancellationAtHand, type Consequence, inWholeSeconds, type SaleAtHand, summed } from './sale';
import { joinedValues, type Values } from './values';

/**
 * The id here is the storage key, not the eight-digit code.
 */
const pathOf = (businessId: string, id: string): string => `business_emitted_gift_vouchers/${businessId}/${id}`;

/**
 * Starting at 10,000,000 rules out leading zeros, so a code keeps its eight digits as a number.
 */
const FIRST_CODE = 10_000_000;
const LAST_CODE = 99_999_999;

/** Eight digits that no voucher of the salon has. */
function newCode(taken: ReadonlySet<number>): number {
  // The + 1 lets the last code be drawn as well. A random value of 0.5 gives 10,000,000 +
  // 45,000,000 = 55,000,000.
  const code = FIRST_CODE + Math.floor(Math.random() * (LAST_CODE - FIRST_CODE + 1));
  return taken.has(code) ? newCode(taken) : code;
}

/** Each voucher is worth its part of the price before discounts. */
export function giftVouchersSold({ businessId, at, state, newId, receipt, lines }: SaleAtHand): Consequence {
  const definitions = businessAllGiftVouchers(state);
  // Codes are compared as numbers, so the ids from the state are converted before they enter the
  // set.
  const codes = new Set([...emittedGiftVouchersSelector(state).values()].map(({ id }) => Number(id)));
  const emitted = new Map<string, EmittedGiftVoucher>();
  const sold = lines.map((line) => {
    const { giftVoucherId, priceBeforeDiscount, price, quantity } = line;
    // Other lines pass through as they are, which keeps the number and order of lines for the
    // steps that follow.
    if (!giftVoucherId) return line;
    const definition = definitions.get(giftVoucherId);
    // With 100 before discount and a price of 80, the shares are made from 100. The price serves
    // only when no earlier price is given.
    const emittedGiftVouchersId = equalAmounts(priceBeforeDiscount ?? price, quantity ?? 1).map((amount) => {
      const key = newId();
      const id = newCode(codes);
      // Without this, two vouchers of the same sale could draw the same code.
      codes.add(id);
      emitted.set(key, {
        id,
        modelId: giftVoucherId,
        amount,
        restrict: definition?.restrict ?? 'none',
        expires: definition ? (expiryOf(definition, DateTime.fromMillis(at)) ?? null) : null,
        boughtAt: inWholeSeconds(at),
        customer: receipt.customer?.name ?? null,
      });
      return key;
    });
    return { ...line, emittedGiftVouchersId };
  });
  return {
    values: Object.fromEntries([...emitted].map(([key, voucher]) => [pathOf(businessId, key), voucher])),
    lines: sold,
    prompts: [...emitted.values()].map(giftVoucherPrompt),
  };
}

/**
 * Sums by storage key, leaving out payments that name no voucher.
 */
const paidByVoucher = (payments: readonly ReceiptPayment[]) =>
  summed(payments.flatMap(({ giftVoucherId, amount }) => (giftVoucherId ? [[giftVoucherId, amount] as const] : [])));

export function giftVouchersUsed({ businessId, at, state, receipt }: SaleAtHand): Consequence {
  const emitted = emittedGiftVouchersSelector(state);
  const used = [...paidByVoucher(receipt.paymentMethods)].map(([key, paid]) => {
    const voucher = emitted.get(key);
    // The amount left decides on expiredAt and fills the prompt: 50 less 20 shows 30, while 50
    // less 50 also marks the voucher as expired.
    return { key, paid, voucher, left: (voucher?.amount ?? 0) - paid };
  });
  return {
    values: joinedValues(
      used.map(({ key, paid, left }) =>
        below(pathOf(businessId, key), { amount: increment(-paid), ...(left <= 0 && { expiredAt: at }) }),
      ),
    ),
    prompts: used.flatMap(({ voucher, left }) => (voucher ? [giftVoucherPrompt({ ...voucher, amount: left })] : [])),
  };
}

/** Vouchers that a cancelled sale had sold are worth nothing any more. */
export const giftVouchersTakenBack = ({ businessId, at, request }: CancellationAtHand): Values =>
  joinedValues(
    (request.purchasedGiftVouchers ?? []).map(({ id }) =>
      below(pathOf(businessId, id), { amount: 0, deletedAt: inWholeSeconds(at) }),
    ),
  );

/** One that has run out stays so. */
export const keptExpiredAt = ({ expires, expiredAt }: EmittedGiftVoucher, at: number): number | null =>
  isPast(expires, at) ? (expiredAt ?? null) : null;

/** Money that is given back on the vouchers that had paid. */
export function giftVouchersCredited({ businessId, at, state, request }: CancellationAtHand): Values {
  // A voucher that the state does not know is passed over, as its expiry could not be checked.
  const emitted = emittedGiftVouchersSelector(state);
  return joinedValues(
    [...paidByVoucher(request.paymentMethods)].flatMap(([key, amount]) => {
      const voucher = emitted.get(key);
      if (!voucher) return [];
      // Spending a voucher to the end had set expiredAt. It is cleared here so that the returned
      // money can be used, unless the voucher's own expiry date has passed.
      const changes = { amount: increment(amount), expiredAt: keptExpiredAt(voucher, at), deletedAt: null };
      return [below(pathOf(businessId, key), changes)];
    }),
  );
}
