import { call, delay, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { currentBusinessId, isConnected, presenceStatusChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { callLambda } from '../../data/functions';
import { windowName } from '../../data/thisWindow';
import { emittedCuresSelector } from '../../vouchers/cures';
import { emittedGiftVouchersSelector } from '../../vouchers/giftVouchers';

/** What a sale or a cancellation uses, by id: steps of visits, sales that are cancelled, vouchers and packages. */
export type Used = Readonly<Partial<Record<'visit' | 'sale' | 'voucher' | 'package', readonly string[]>>>;

interface InHand {
  /** What of it another tablet has in hand just now. */
  readonly inOtherHands?: keyof Used | null;
  /** What is left of vouchers, in cents, and of packages, in visits. */
  readonly left?: Readonly<Record<string, number | null>>;
}

/** The same as far as this tablet knows. */
export const knownLeft = (state: State, id: string): number | undefined =>
  emittedGiftVouchersSelector(state).get(id)?.amount ?? emittedCuresSelector(state).get(id)?.quantity;

/** One tablet at a time uses these things. From now on, others are told that this one has them in hand. */
export async function takeInHand(businessId: string, used: Used): Promise<InHand> {
  if (Object.values(used).every((ids) => ids.length === 0)) return {};
  const request = { businessId, tablet: await windowName(), ...used };
  return callLambda<InHand>('takeInHand', request).catch((error: unknown) => {
    console.warn('Nobody tells what other tablets have in hand.', error);
    return {};
  });
}

/** Milliseconds that people wait for the server's word. */
const PATIENCE = 3000;

/** What the server knows. An answer that doesn't come holds up nobody: then counts what this tablet knows. */
export function* heardInTime<Answer>(ask: (businessId: string) => Promise<Answer>): SagaGenerator<Answer | undefined> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(isConnected))) return undefined;
  const coming = ask(businessId).catch((error: unknown) => {
    console.warn('The server has not said what it knows.', error);
    return undefined;
  });
  const { answer } = yield* race({
    answer: call(() => coming),
    isLate: delay(PATIENCE),
    isLost: take(presenceStatusChanged),
  });
  return answer;
}
