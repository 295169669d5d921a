import { call, type SagaGenerator, select } from 'typed-redux-saga';
import { attempt } from '../../core/guarded';
import type { StoredReceipt } from '../receipt';
import type { Validation } from '../sale/actions';
import { selectIsCheckingPayment, selectPaymentIntentIdRefunding } from '../terminal/state';
import { moveOnlineMoney } from './onlineMoney';
import type { PreparedReceipt } from './preparation';

/** What was charged for a sale, or given back for it. */
export interface MovedMoney {
  /** What the receipt says about it. */
  readonly receiptFields?: Pick<StoredReceipt, 'chargeId' | 'userPaysFees'>;
  /** Gives back what was charged, when no sale is stored. */
  readonly takeBack?: () => Generator;
}

/** Nothing when the money didn't move: then nothing is sold, and the reason was told. */
type Move = (receipt: PreparedReceipt, request: Validation) => SagaGenerator<MovedMoney | undefined>;

/** What is charged and given back for a sale, one line each. */
const MOVES: readonly Move[] = [moveOnlineMoney];

export interface MoneyAnswer {
  readonly money?: readonly MovedMoney[];
}

export const receiptFieldsOf = ({ money = [] }: MoneyAnswer): MovedMoney['receiptFields'] =>
  Object.assign({}, ...money.map(({ receiptFields }) => receiptFields));

export function* takeBackMoney({ money = [] }: MoneyAnswer): SagaGenerator<void> {
  for (const { takeBack } of money) if (takeBack) yield* call(attempt, takeBack);
}

/** Money moves after people have answered, and before the fiscal service and the receipt: both tell of what happened. */
export function* moveMoney(receipt: PreparedReceipt, request: Validation): SagaGenerator<MoneyAnswer | undefined> {
  // A card may have paid, or not: only the platform knows. And no receipt tells of a payment that goes back.
  if (yield* select((state) => selectIsCheckingPayment(state) || selectPaymentIntentIdRefunding(state) !== null)) {
    return undefined;
  }
  const money: MovedMoney[] = [];
  for (const move of MOVES) {
    const moved = yield* call(move, receipt, request);
    if (!moved) {
      yield* call(takeBackMoney, { money });
      return undefined;
    }
    money.push(moved);
  }
  return { money };
}
