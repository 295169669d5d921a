import type { State } from '../../core/store/state';
import type { ReceiptPayment } from '../receipt';
import { summed } from './consequences/sale';
import { knownLeft } from './inHand';

/**
 * What of a sale's payments another tablet has used up since they were chosen. The server may know sooner than this tablet
 * what is left.
 */
export function spentPayment(
  state: State,
  payments: readonly ReceiptPayment[],
  left: Readonly<Record<string, number | null>> = {},
): 'voucher' | 'package' | undefined {
  const isSpent = ([id, wanted]: readonly [string, number]) =>
    wanted > Math.min(knownLeft(state, id) ?? wanted, left[id] ?? wanted);
  const paid = summed(payments.map(({ giftVoucherId, amount }) => [giftVoucherId ?? '', amount]));
  const visits = summed(
    payments.map(({ emittedCureId, usedCureQuantity }) => [emittedCureId ?? '', usedCureQuantity ?? 0]),
  );
  if ([...paid].some(isSpent)) return 'voucher';
  return [...visits].some(isSpent) ? 'package' : undefined;
}
