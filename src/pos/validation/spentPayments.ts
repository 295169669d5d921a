import type { State } from '../../core/store/state';
import { emittedCuresSelector } from '../../vouchers/cures';
import { emittedGiftVouchersSelector } from '../../vouchers/giftVouchers';
import type { ReceiptPayment } from '../receipt';
import { summed } from './consequences/sale';

/** What of a sale's payments another tablet has used up since they were chosen. */
export function spentPayment(state: State, payments: readonly ReceiptPayment[]): 'voucher' | 'package' | undefined {
  const vouchers = emittedGiftVouchersSelector(state);
  const cures = emittedCuresSelector(state);
  const paid = summed(payments.map(({ giftVoucherId, amount }) => [giftVoucherId ?? '', amount]));
  const visits = summed(
    payments.map(({ emittedCureId, usedCureQuantity }) => [emittedCureId ?? '', usedCureQuantity ?? 0]),
  );
  if ([...paid].some(([id, amount]) => amount > (vouchers.get(id)?.amount ?? amount))) return 'voucher';
  if ([...visits].some(([id, quantity]) => quantity > (cures.get(id)?.quantity ?? quantity))) return 'package';
  return undefined;
}
