import { DateTime } from 'luxon';
import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { tellPastVisits } from '../../calendar/writing';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { getOrigin } from '../../core/localSettings';
import { persist, pushIds, type WriteOptions } from '../../data/database';
import { BVSign } from '../../platform/BVSign';
import { businessAllLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import type { ReceiptReference, StoredReceipt } from '../receipt';
import type { Validation } from '../sale/actions';
import { cardsInFile, cardsOfSale } from '../sale/cards';
import { visitsOfSale } from '../sale/selectors';
import { totalsOf } from '../sale/totals';
import { receiptSignature } from '../signature';
import { noteReceiptOfKeptSale } from '../terminal/keptSales';
import { consequencesOf } from './consequences/list';
import type { Consequence, SaleAtHand } from './consequences/sale';
import { joinedValues, type Values } from './consequences/values';
import { receiptFieldsOf } from './money';
import { oneAtATime } from './oneAtATime';
import { readyReceipt } from './openPeriod';
import { type PreparedReceipt, soldLines } from './preparation';
import type { Answers } from './questions';
import { buildReceiptRecord } from './receiptRecord';
import { receiptWasNumbered } from './receiptsSequence';
import { computeLoyalty } from './saleLoyalty';

/** Ids for all that a sale or a cancellation can make. They are made on this tablet. */
export function* idsFor(receipt: Pick<StoredReceipt, 'lines' | 'paymentMethods'> | PreparedReceipt) {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  const pieces = receipt.lines.reduce((sum, { quantity }) => sum + Math.ceil(quantity ?? 1) + 2, 0);
  const count = pieces + (receipt.paymentMethods?.length ?? 0) + 10;
  const ids = yield* call(pushIds, `pos_periods/${businessId}`, count);
  return (): string => {
    const id = ids.shift();
    if (!id) throw new Error('A sale made more records than expected.');
    return id;
  };
}

/** Hands over a signed receipt and all that follows from it: together, or not at all. What it changes of another sale can follow. */
export function* storeReceipt(
  businessId: string,
  { periodId, receiptId }: ReceiptReference,
  receipt: Pick<StoredReceipt, 'sequence' | 'number' | 'signature'>,
  consequences: Values,
  followedBy?: WriteOptions['followedBy'],
) {
  const path = `pos_periods/${businessId}/${periodId}/receipts/${receiptId}`;
  yield* call(persist, '/', joinedValues([consequences, { [path]: receipt }]), { mustBeKept: true, followedBy });
  yield* put(receiptWasNumbered({ periodId, receipt }));
}

export interface StoredSale extends ReceiptReference {
  readonly receipt: StoredReceipt;
  readonly prompts: Required<Consequence>['prompts'];
}

/** All that is known of a sale at this moment. */
export function* saleAtHand(request: Validation, receipt: PreparedReceipt, periodId = '', at = Date.now()) {
  const newId = yield* call(idsFor, receipt);
  const origin = yield* call(getOrigin);
  const state = yield* select();
  const { newLoyalty, appliedLoyalty } = computeLoyalty({
    loyalty: cardsOfSale(receipt, cardsInFile(state, receipt.customer)),
    programs: businessAllLoyaltyPrograms(state),
    discounts: receipt.discounts ?? [],
    totals: totalsOf(receipt),
    now: DateTime.fromMillis(at),
  });
  const sale: SaleAtHand = {
    ...{ periodId, at, state, origin, newId, request },
    // Others may have moved its visits while people answered.
    receipt: { ...receipt, appointment: visitsOfSale(state, receipt) },
    businessId: currentBusinessId(state) ?? '',
    receiptId: newId(),
    deferredPaymentId: newId(),
    lines: soldLines(receipt, currentBusinessCountryCode(state)),
    loyalty: newLoyalty,
  };
  return { sale, appliedLoyalty };
}

/**
 * Numbers, signs and stores a sale, without waiting for anybody. Nothing when the register can't take it just now, as when
 * it was closed while people answered.
 */
export const storeSale = (
  request: Validation,
  receipt: PreparedReceipt,
  answers: Answers,
): SagaGenerator<StoredSale | undefined> =>
  oneAtATime(function* () {
    const { fiscal } = answers;
    const place = yield* call(readyReceipt, fiscal?.place);
    if (!place) return undefined;
    const { periodId, sequence, number, lastSignature, lastPeriodSignature } = place;
    const { sale, appliedLoyalty } = yield* call(saleAtHand, request, receipt, periodId, fiscal?.at);
    const { values, lines, prompts } = consequencesOf(sale);
    const built = buildReceiptRecord(
      { ...sale, lines },
      { sequence, number },
      { appliedLoyalty, customerGender: answers.customerGender },
    );
    const record = { ...built, ...receiptFieldsOf(answers) };
    const signature = yield* call(receiptSignature, record, lastSignature ?? lastPeriodSignature, BVSign.sign);
    const signed = { ...record, ...fiscal?.fields, signature, isFirstSignature: lastSignature ? null : true };
    if (receipt.keptId) yield* call(noteReceiptOfKeptSale, sale.businessId, receipt.keptId, sale);
    yield* call(storeReceipt, sale.businessId, sale, signed, values);
    yield* call(tellPastVisits, Object.keys(sale.receipt.appointment ?? {}), values);
    return { periodId, receiptId: sale.receiptId, receipt: signed, prompts };
  });
